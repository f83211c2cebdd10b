import { build, version } from '../package.json'

/** Build-time settings. Each can be set in the environment as VITE_<NAME>. */
const env: Record<string, string | undefined> = import.meta.env ?? process.env // the stand-in server runs in Node

/** What a build for phones should have set, and didn't. */
export const missing: string[] = []

/** A build that names its API host is one for phones, where the defaults of these lead nowhere. */
function needed(name: string, inDevelopment: string) {
  if (env.VITE_API_HOST && env[name] === undefined) missing.push(name)
  return env[name] ?? inDevelopment
}

export const settings = {
  /** Development aids: addresses open pages, `window.quorvelDev` plays the phone's part. */
  dev: env.MODE !== 'production',
  versionName: version,
  versionCode: build,
  /** Another text shows the first-run guide once more to everybody. */
  guideVersion: '2025032111',
  /** Phones call this host over HTTPS; a browser calls `/api` on its own origin. */
  apiHost: env.VITE_API_HOST ?? 'api.quorvel.example',
  /** The API host's certificates when the app was built, as JSON. */
  certificates: JSON.parse(env.VITE_CERTIFICATES ?? '[]') as {
    /** `data:cert/pem;base64,` and the certificate. */
    serverCert: string
    /** Seconds since 1970. */
    expireTimeStamp: number
  }[],
  /** Shared with the server, which checks signed requests by it. */
  signKey: needed('VITE_SIGN_KEY', 'quorvel-development'),
  /** 12 characters, shared with the server, which checks by them that the app asks for a reward. */
  rewardSalt: needed('VITE_REWARD_SALT', 'quorvel-dev!'),
  /** How many characters of that request's digest go from its beginning to its end. */
  rewardTurn: Number(env.VITE_REWARD_TURN ?? 8),
  /** Detail pages and documents that shared links open. */
  webHost: needed('VITE_WEB_HOST', 'www.quorvel.example'),
  /** Where documents are read: phones go to the web host, a browser stays on its own origin. */
  webOrigin: needed('VITE_WEB_ORIGIN', ''),
  mobileWebHost: needed('VITE_MOBILE_WEB_HOST', 'm.quorvel.example'),
  /** Where the maker's files and pictures lie; a build for phones names them, with scheme. */
  fileOrigin: needed('VITE_FILE_ORIGIN', '/media'),
  imageOrigin: needed('VITE_IMAGE_ORIGIN', '/media'),
  /** The file host's page that draws the PDF whose address it finds in `file`. */
  pdfViewer: env.VITE_PDF_VIEWER ?? `${env.VITE_FILE_ORIGIN ?? '/media'}/tools/pdf/viewer`,
  /** Maps are drawn from these tiles, which must be GCJ-02 like all positions. */
  mapTiles: needed('VITE_MAP_TILES', '/media/tiles/{z}/{x}/{y}'),
  /** Whose map it is, as its licence asks; may be markup. */
  mapAttribution: env.VITE_MAP_ATTRIBUTION ?? '',
  /** Draws one picture of a map; its service wants a key of 32 hexadecimal digits. */
  staticMap: needed('VITE_STATIC_MAP', '/api/v3/staticmap'),
  staticMapKey: needed('VITE_STATIC_MAP_KEY', '0'.repeat(32)),
  shortLinkHost: needed('VITE_SHORT_LINK_HOST', 's.quorvel.example'),
  /** Where riders publish from a computer. */
  publishSite: needed('VITE_PUBLISH_SITE', 'https://www.quorvel.example'),
  /** Takes the videos; a build for phones names its object store, with scheme. */
  videoStore: needed('VITE_VIDEO_STORE', '/media/videos'),
  /** The article that explains how to write a post. */
  tutorialId: Number(env.VITE_TUTORIAL_ID ?? 12492),
  /** Articles on fraud, and on reports of faulty vehicles, for those who publish. */
  fraudGuideId: Number(env.VITE_FRAUD_GUIDE_ID ?? 11493),
  qualityGuideId: Number(env.VITE_QUALITY_GUIDE_ID ?? 11493),
  /** The film that explains how vehicles are rated, and its cover, with scheme. */
  ratingFilm: needed('VITE_RATING_FILM', '/media/clip-l-10.mp4'),
  ratingFilmCover: needed('VITE_RATING_FILM_COVER', '/media/scene-03.jpg'),
  /** The face of the account that writes the samples beside a preview. */
  assistantAvatar: env.VITE_ASSISTANT_AVATAR ?? '/static/image/logo.png',
  /** Customer service, as the messaging service knows it. */
  serviceAccount: env.VITE_SERVICE_ACCOUNT ?? '@customer_service_account',
  /**
   * The application's id at the messaging service. Without one a development build plays the
   * service, and any other has no chats.
   */
  messagingApp: needed('VITE_MESSAGING_APP', ''),
  /** The maker's WeChat mini program: its original id, such as gh_0123456789ab. */
  miniProgram: needed('VITE_MINI_PROGRAM', ''),
  /** The partner who rents vehicles: his service, his WeChat program, and how it knows our riders. */
  rentalOrigin: needed('VITE_RENTAL_ORIGIN', '/api'),
  rentalProgram: env.VITE_RENTAL_PROGRAM ?? 'rental',
  rentalInviteCode: env.VITE_RENTAL_INVITE_CODE ?? 'quorvel',
  /** Where the app was got from, such as a store's name. */
  channel: env.VITE_CHANNEL ?? '',
  /** Stands below the settings: who publishes the app, and his rights. */
  legalNotice: env.VITE_LEGAL_NOTICE ?? 'Quorvel 版权所有',
  appStoreId: needed('VITE_APP_STORE_ID', ''),
  /** Push messages: 'on' once the Android project has its google-services.json. */
  push: env.VITE_PUSH === 'on',
}
