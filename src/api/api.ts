/*
 * Gives the app one object of typed functions, each tied to a server path. Most entries are made
 * when the module loads, by helpers that take the path and often a second argument shaped like an
 * empty result; the query or body comes with the later call. Paths given to getSigned and
 * postSigned also stand in the server's signedCalls, so the two must change together. A few
 * entries are written out and use send or upload themselves. Of these, reloadUserInfo alone reads
 * and writes the store, and it guards against answers that come too late.
 */
import { refreshUserInfo as keepUserInfo, store, type PassShareCard } from '@/store'
import type { AppVersion, Banner, HotKey, ModelBanner } from '@/types/app'
import type { ContentCard } from '@/types/card'
import type { CircleData, CircleRow } from '@/types/circle'
import type {
  ListedVersion,
  ParamsTable,
  PriceCount,
  SimpleParams,
  VersionDetail,
} from '@/types/compare'
import type {
  CirclePost,
  CommentForm,
  CommentItem,
  CommentQuery,
  ContentLink,
  ContentPage,
  Feedback,
  FilmData,
  Programme,
  ReleaseCard,
  ReleasePage,
  Report,
  StoredComment,
} from '@/types/content'
import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type { MeasuredVersion } from '@/types/measured'
import type { AlbumPhoto, StoredPicture, VideoSource } from '@/types/media'
import type {
  BrandModels,
  ModelFilterGroup,
  MotorModelInfo,
  MotorModelList,
  MotorModelRow,
  MotorTypeInfo,
  MotorVersion,
  RecommendedBrand,
} from '@/types/model'
import type { EngineSound, ManualVideo, ModelColours, PictureGroup } from '@/types/model_media'
import type { City, Position } from '@/types/place'
import type { QuestionForm } from '@/types/post'
import type { ModelReviewInfo, MotorReview, ReviewRecord, StoredReview } from '@/types/review'
import type { SearchHint, SearchQuery, SearchResult } from '@/types/search'
import type { SecondDetail, SecondFilterResult, SecondForm, SecondKey } from '@/types/second'
import type {
  InteractItem,
  ListedUser,
  MotorCertEntry,
  MotorCertInfo,
  UserData,
  UserInfo,
} from '@/types/user'
import {
  del,
  delBody,
  delPath,
  get,
  getPath,
  getSigned,
  models,
  needsData,
  post,
  postPath,
  postQuery,
  postSigned,
  posts,
  rows,
} from './calls'
import { send } from './client'
import { motorLib } from './registries/motorLib'
import { upload } from './upload'

/**
 * Makes a required Id field of each name given: Key<'commentId' | 'issueId'> asks for both. Where
 * the path holds a placeholder, the name must equal it, as circleId does in '{circleId}'.
 */
type Key<Name extends string> = Record<Name, Id>
/**
 * One page of content cards, the result for both location articles of circles and issue lists.
 */
type Cards = Paged<ContentCard>
/**
 * Paging plus a required select; calls that need more, such as an adcode or a locationId, add it
 * by intersection.
 */
type Select = PageQuery<{ select: string }>
/**
 * Shared by the managed articles of a circle and its issues, so a field added here reaches both
 * calls.
 */
type CirclePage = Select & Key<'circleId'>
/**
 * showCommentImage is optional here and in ReplyQuery, so callers may leave it out of either.
 */
type InteractQuery = PageQuery<{ showCommentImage?: boolean }>
/** A page of one kind of contents. */
type KindPage = PageQuery<{ type?: string }>
/**
 * Adds the openId of the rider whose releases are wanted. getFavorListV2 and getReleaseList take a
 * KindPage and so name no rider.
 */
type RiderPage = KindPage & { openId: string }
/** Names the place where banners are shown. */
type BannerKey = { bannerType: string }
/**
 * Serves reading and deleting alike. delCirclelArticle is the exception: it takes the same number
 * as id and puts it into the articleId of its path.
 */
type ArticleKey = { articleId: Id }
/**
 * getMotorTypeList and getMotorPrice both send this to the same path and expect the same rows, so
 * a change to one path usually concerns the other.
 */
type ModelKey = { modelId: Id }
/**
 * Photos by page, with a total that may be missing; code that counts photos can't rely on it.
 */
type Album = Paged<AlbumPhoto, { total?: number }>
/**
 * Used for the album of a model and for its reviews; modelId is required in both.
 */
type ModelPage = PageQuery<ModelKey & Row>
/**
 * Every field is optional, so the compiler accepts an empty query and the caller has to see to it
 * that a model or versions are named. motorIds is one string, not an array.
 */
type ParamsQuery = { modelId?: Id; motorIds?: string; saleType?: string }
/**
 * The list is optional because getVideoInfo passes {} as its empty result; callers must allow for
 * its absence.
 */
type VideoSources = { videoSourceList?: VideoSource[] }
/**
 * Result of both searchMotor and searchMotorCount. Neither field is certain, since both calls pass
 * {} as their empty result.
 */
type Found = { total?: number; searchMotorList?: MotorModelRow[] }

/**
 * The same object is handed to five entries, among them getFavorListV2 and getMySecondList. Treat
 * it as read-only, and keep both arrays, which the page types expect.
 */
const releases = { keys: [], releaseList: [] }
/**
 * Shared in the same way by the three entries that return a Programme with preview cards.
 */
const cards = { previewCardList: [] }

/** The older server calls. */
export const $api = {
  http: { request: send, upload },

  // account, profile and garage
  refreshUserInfo: reloadUserInfo,
  getSomeUserInfo: getPath<Key<'openId'>, UserData>('common/getUserInfoV2?openId={openId}'),
  changeUserinfo: post<Partial<UserInfo>>('user/upUserInfo', null),
  uploadHeadimg: post<{ imageBase64: string }, StoredPicture>('user/uploadAvatar'),
  // Takes the path of a local file and sends it under the field name 'file', whereas uploadHeadimg
  // posts the picture itself as base64 text.
  uploadImg: (filePath: string) => upload('common/imageUpload', { name: 'file', filePath }),
  sendSMS: postSigned<{ phone: Id }>('user/sendVerifyCodeV2', null),
  bindPhone: post<{ phone: string; code: string }>('user/bindPhone', null),
  bindWechat: post<{ accessToken: string; openId: string }>('user/bindWXLogin', null),
  userLogoff: delPath<void>('user/delUser', null),
  getFavorListV2: get<KindPage, ReleasePage>('user/getFavorListV2', releases),
  getMotorCertList: get<PageQuery, Paged<MotorCertInfo>>('user/getMotorCertList', rows),
  getEditMotorCert: get<Key<'motorCertId'>, MotorCertEntry>('user/getEditMotorCert'),
  setAddMotorCert: post('user/addMotorCert', null),
  updateMasterMotorCert: get<Key<'motorCertId'>>('user/updateMasterMotorCert', null),
  deleteMotorCert: del<Key<'motorCertId'>>('user/deleteMotorCert', null),

  // follows, likes, favourites, scores, feedback and reports
  userHeed: post<{ openId: string }>('common/setHeed', null),
  userUnheed: delBody<{ openId: string }>('common/delHeed', null),
  likeV2: postQuery<ContentLink>('common/setLike', null),
  unlikeV2: del<ContentLink>('common/delLike', null),
  favorV2: post<ContentLink>('common/setFavor', null),
  // Sends the link twice, as query and as body, so it calls send directly instead of using del or
  // delBody like its neighbours.
  unfavorV2: (link: ContentLink) =>
    send('DELETE', 'common/delFavor', { query: link, body: link, empty: null }),
  setScore: post<ContentLink & { score: number; labelList?: unknown[] }>('common/setScore', null),
  feedback: post<Feedback>('common/submitFeedback', null),
  report: post<Report>('common/submitReport', null),

  // comments
  getCommentList: getSigned<CommentQuery, Comments>('common/commentListV2', {}),
  getCommentReplyList: get<ReplyQuery, Replies>('common/commentReplyListV2', {}),
  sendComment: post<CommentForm, StoredComment>('common/setCommentV2'),
  likeComment: post<{ commentId: Id; type: 0 | 1 }>('common/likeComment', null),
  removeComment: del<Key<'commentId'>>('common/delComment', null),

  // sharing, chat and app configuration
  getPassshare: get<{ code: string }, PassShareCard>('motorShare/getPassshareInfo'),
  setPassshare: get<ContentLink, string>('motorShare/setPassshare'),
  getSimpleCard: get<{ articleId: Id; articleType: string }, ReleaseCard>('common/getSimpleCard'),
  getChatToken: getPath<void, string>('chat/getToken'),
  getSingleChatId: get<{ toUserOpenId: string }, string | null>('chat/getSingleChatId', null),
  getAppAd: getPath<void, Banner | null>('appconfig/getStartAd', null),
  checkVersion: get<VersionQuery, AppVersion | null>('appconfig/checkVersion', null),
  getBannerList: get<BannerKey & { versionNumber: number }, Banner[]>(
    'appconfig/getBannerList',
    [],
  ),
  getBannerModelList: get<BannerKey, ModelBanner[]>('appconfig/getBannerModelList', []),
  getLocation: get<Position, City>('common/getLocationCity'),

  // articles, videos, publications and notices
  getArticlesV4: getSigned('motorArticle/articleListV5', null),
  getArticleInfoV2: get<ArticleKey, FilmData>('motorArticle/articleDetailV2'),
  getVideoInfo: get<Key<'videoId'>, VideoSources>('motorArticle/getVideoDetail', {}),
  getArticleLinkVideo: get<ArticleKey, Programme>('motorArticle/getLinkProgramVideoList', cards),
  getProgramVideoList: get<PageQuery<Key<'programId'>>, Programme>(
    'motorArticle/getProgramVideoList',
    cards,
  ),
  getReleaseList: get<KindPage, ReleasePage>('common/getReleaseListV2', releases),
  getUserRelease: get<RiderPage, UserRelease>('common/getUserReleaseListV2', releases),
  getHeedUserArticle: get<void, HeededUsers>('common/getHeedUserArticle', {}),
  getSystemMessage: get<PageQuery, ReleasePage>('common/getNotifyList', releases),
  getInteractList: get<InteractQuery, Paged<InteractItem>>('common/getInteractList', rows),
  readInteract: get<object | void>('common/readInteract', null),

  // circles and questions
  getCircleInfo: get<Key<'circleId'>, CircleData>('motorCircle/circleInfo'),
  getCircleListV2: get<Select & Row, Paged<CircleRow>>('motorCircle/getCircleListV2', rows),
  getCircleRecommondList: get<{ ids: string }, CircleRow[]>('motorCircle/getHomeCircleList', []),
  getCircleArticleRecommendList: get('motorCircle/getCircleArticleRecommendV3', null),
  getCircleArticleLocationListv2: get<Select & { adcode: string }, Cards>(
    'motorCircle/getCircleArticleLocationListV2',
    rows,
  ),
  getArticleListByLocationV2: get<Select & Key<'locationId'>, Programme>(
    'motorCircle/getArticleListByLocationV2',
    cards,
  ),
  getLocationInfo2CircleArticle: get<Key<'locationId'>, { name: string; address: string }>(
    'motorCircle/getLocationInfo',
  ),
  getManageCircleArticleList: get<CirclePage, Paged<ReleaseCard>>(
    'motorCircleManage/getCircleArticleList',
    rows,
  ),
  getCircleEditData: get<ArticleKey, Row>('motorCircle/getEditCircleArticle', needsData),
  joinCircle: postPath<Key<'circleId'>>('motorCircle/joinCircle?circleId={circleId}', null),
  quitCircle: delPath<Key<'circleId'>>('motorCircle/quitCircle?circleId={circleId}', null),
  delCircle: delPath<ArticleKey>('motorCircle/delCircleArticleLevel?articleId={articleId}', null),
  delCirclelArticle: postPath<Key<'id'>>('motorCircle/delCirclelArticle?articleId={id}', null),
  delCirclelArticleV2: del<ArticleKey>('motorCircle/delCirclelArticle', null),
  getIssueList2circleId: getSigned<CirclePage, Cards>('motorIssue/getIssueList2circleIdV2', rows),
  getCircleIssueDetail: getSigned<Key<'issueId'>, CirclePost>('motorIssue/getIssueDetailV2'),
  pushCircleIssue: post<QuestionForm, { issueId: number }>('motorIssue/pubIssue'),
  setConfirmReply: postQuery<Key<'commentId' | 'issueId'>>('motorIssue/confirmReply', null),

  // routes
  roadGetDetail: get('motorRoute/routeDetail', null),
  getRoadEditData: get('motorRoute/getEditRouteDetail', null),
  previewRoad: post('motorRoute/getPreviewPolyline', null),

  // used vehicles
  getSecondList: get<PageQuery<SecondFilterResult>, ContentPage>('second/getSecondList', posts),
  getMySecondList: get<PageQuery<{ status: number }>, ReleasePage>(
    'second/getReleaseList',
    releases,
  ),
  getSecondDetail: get<SecondKey, SecondDetail>('second/getSecondDetail'),
  setSecondDetailFromEdit: get<SecondKey, SecondForm>('second/getEditSecondDetail'),
  pushSecond: post<SecondForm, SecondKey>('second/pushSecond'),
  removeSecond: del<SecondKey>('second/delSecond', null),
  downSecond: postQuery<SecondKey, boolean>('second/downSecond'),
  upSecond: postQuery<SecondKey, boolean>('second/upSecond'),
  changeSecondPrice: postQuery<SecondKey & { price: Id }>('second/editPrice', null),
  refreshSecond: post<object | void, boolean | null>('second/refreshAll', null),
  getSecondWechat: get<SecondKey, string>('second/getWxNumber'),
  getSecondPhone: get<SecondKey, string>('second/getPhone'),

  // models and owner reviews
  getMotorList: getSigned<Brand, BrandModels>('motorLib/getBrandModelListV3'),
  getBrandInfo: get<Key<'brandId'>, Omit<BrandModels, 'motorModelList'>>(
    'motorLib/getBrandModelList',
  ),
  getRecommendBrandV2: get<BannerKey, RecommendedBrand[]>('common/getRecommendBrandV2', []),
  motorModelInfoV4: getSigned<ModelKey, MotorModelInfo>('motorLib/motorModelInfoV4'),
  getMotorTypeInfo: get<Key<'motorId'>, VersionDetail>('motorLib/motorTypeInfo'),
  getMotorTypeList: get<ModelKey, MotorTypeInfo[]>('motorLib/motorTypeList', []),
  getMotorPrice: get<ModelKey, MotorTypeInfo[]>('motorLib/motorTypeList', []),
  getMotoDataByModel: get<Key<'motorId'>, MotorVersion>('motorLib/getMotorInfoById'),
  getMotorInfoByIdList: get<{ motorIdList: string }, ListedVersion[]>(
    'motorLib/getMotorInfoByIdList',
    [],
  ),
  getMotorSimpleParams: get<ModelKey, SimpleParams>('motorLib/motorParamsSimple'),
  getMotorParams: getSigned<ParamsQuery, ParamsTable>('motorLib/motorParamsV2'),
  getMotorEngineSound: get<ModelKey & { soundId?: Id }, Partial<EngineSound>>(
    'motorLib/motorEngineSound',
    {},
  ),
  getVideoManual: get<ModelKey, ManualVideo[]>('motorLib/motorVideoManualList', []),
  getMotorImageListV2: get<ModelKey & Row, Paged<PictureGroup>>('motorLib/motorImageListV2', rows),
  getMotorImageColorDetail: get<ModelKey, ModelColours>('motorLib/motorImageColorDetail', {}),
  getCarFriendAlbum: get<ModelPage, Album>('motorLib/getCarFriendAlbum', rows),
  getMotorModelLinkList: getPath<ModelKey, MotorModelList>(
    'motorLib/motorModelLinkList?modelId={modelId}',
    models,
  ),
  getMotoFav: get<PageQuery, MotorModelList>('motorLib/getFavorMotorModelList', models),
  getMotoPriceCount: get<{ modelId?: Id; motorId?: Id }, PriceCount>('motorLib/motorPriceCount'),
  getMotoRealTestList: get<ModelKey & { motorId?: Id }, MeasuredVersion>(
    'motorLib/motorRealTest',
    {},
  ),
  getMotoListByRealTest: get<ModelKey, MotorTypeInfo[]>('motorLib/motorListByRealTest', []),
  getRank: motorLib.getRankMotorModelListV2,
  getSearchParams: getPath<void, ModelFilterGroup[]>('motorLib/searchMotorParamsKey', []),
  searchMotor: post<PageQuery<Row>, Found>('motorLib/searchMotorV2?page={page}&size={size}', {}),
  searchMotorCount: post<PageQuery<Row>, Found>(
    'motorLib/searchMotorRespCount?page={page}&size={size}',
    {},
  ),
  getMotorReviewV2: get<ModelPage, ContentPage>('motorReview/reviewListV2', posts),
  getMotorReviewDetailV2: get<Key<'reviewId'>, MotorReview>('motorReview/reviewDetailV2'),
  getMotorReviewInfoV2: get<ModelKey, ModelReviewInfo>('motorReview/modelReviewInfoV2'),
  getEditReviewDetail: get<Key<'reviewId'>, StoredReview>('motorReview/getEditReviewDetail'),
  sendReview: post<ReviewRecord, { reviewId: number }>('motorReview/pushReview'),
  delReview: postQuery<Key<'reviewId'>>('motorReview/delReview', null),

  // search
  globalSearch: postSigned<SearchQuery, SearchResult>('search/globalSearchV3', {}),
  searchKeywordList: get<{ keyword: string; type: string }, SearchHint[]>(
    'search/getKeywordListV2',
    [],
  ),
  getHotkey: get<PageQuery | void, HotKey[]>('search/getKeyRank', []),
}

/**
 * Counts the reloads started so far, over the whole module. $api refers to the function above this
 * line, which works because function declarations are hoisted, but no call may run before this
 * line has.
 */
let reloads = 0
/** Brings the stored user record up to date; answers whether the server has said anything. */
async function reloadUserInfo() {
  // Each call keeps its own number. If a second starts while the first still waits, own is 1 in
  // the first and reloads is 2, so the first answer is not stored.
  const own = ++reloads
  // Read before the await on purpose: afterwards the store may already hold another login, and
  // there would be nothing to compare it with.
  const { openId } = store.userInfo
  try {
    // From here on the login and the counter can change, which is why both are looked at again
    // once the answer is in.
    const { code, data } = await send<UserInfo>('GET', 'user/userInfo')
    // Logs the code and the openId only, not the whole user record.
    console.log('用户信息', { code, openId: data?.openId })
    // The answer may outlive the login that asked, or come after a newer one.
    const isWanted = own === reloads && openId && store.userInfo.openId === openId
    // Needs a 200 and an answer that is still wanted. Without an openId at the start nothing is
    // stored, even if the server sends a record.
    if (code === 200 && isWanted) keepUserInfo(data)
    // True means that the server answered, not that the record was renewed: a code of 401 gives
    // true too, and so does an answer dropped as outdated. Only a code of 0 or none gives false.
    return Boolean(code)
  } catch (error) {
    // Catches a failed request as well as an error thrown while the record is being stored.
    console.log('login: request error', error)
    // The promise resolves to false instead of rejecting, so callers test the result and need no
    // catch of their own.
    return false
  }
}

/**
 * versionNumber is a number here as in getBannerList, not a dotted text. Types may stand below
 * their use, as they are gone at run time.
 */
type VersionQuery = { channel: string; versionNumber: number }
/**
 * The brand is required; energyType may be left out.
 */
type Brand = { brandId: Id; energyType?: string }
/**
 * Both fields are optional because getCommentList passes {} as its empty result, so a reader has
 * to supply its own list and count.
 */
type Comments = { commentList?: CommentItem[]; total?: number }
/**
 * parentId is required while commentId may be missing; paging applies to the replies, not to the
 * comments above them.
 */
type ReplyQuery = PageQuery<{ parentId: Id; commentId?: Id; showCommentImage?: boolean }>
/**
 * The list is called replyCommentList, not commentList, so code written for Comments finds nothing
 * in this result.
 */
type Replies = { replyCommentList?: CommentItem[]; total?: number }
/**
 * Has the same two fields as the shared releases object, but its rows are ContentCards, and
 * neither field is optional.
 */
type UserRelease = { keys: string[]; releaseList: ContentCard[] }

/** Users whom the viewer follows, or may want to. */
type HeededUsers = { userList?: ListedUser[]; recommend?: boolean }
