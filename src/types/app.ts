/** Things that the server decides about the app itself. */
export interface AppVersion {
  version: string
  versionNumber: number
  updateContent: string
  androidLinkUrl: string
  /** Or as text; only "true" forces. */
  isForceUpdate?: boolean | string
}

/** A picture that opens a content item. */
export interface Banner {
  imageUrl: string
  linkId: number | string
  type: string
}

export interface ModelBanner {
  imageUrl: string
  wxMiniProgramId: string
  wxMiniProgramPath: string
}

export interface HotKey {
  keyword: string
  type?: number
  /** How much it is searched for, as it is shown. */
  hotValueStr?: string
}

export interface HomeButton {
  buttonName: string
  iconUrl: string
  icon2Url: string
  linkUrl: string
  isTab: boolean
}

export interface HomeConfig {
  buttons?: HomeButton[]
  activityTab?: {
    activityId: number
    title: string
    tabUrl: string
    tabSelectUrl: string
    tabDarkUrl: string
  } | null
}

export interface Activity {
  activityId: number
  url: string
  title: string
  shareContext: string
  shareImageUrl: string
}

export interface UnreadCount {
  interactCount?: number
  sysNotifyCount?: number
}
