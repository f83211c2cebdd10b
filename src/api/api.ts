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

type Key<Name extends string> = Record<Name, Id>
type Cards = Paged<ContentCard>
type Select = PageQuery<{ select: string }>
type ModelPage = PageQuery<Key<'modelId'> & Row>
type ParamsQuery = { modelId?: Id; motorIds?: string; saleType?: string }
type Found = { total?: number; searchMotorList: MotorModelRow[] }

const releases = { keys: [], releaseList: [] }
const programme = { previewCardList: [] }

/** The older server calls. */
export const $api = {
  http: { request: send, upload },

  // account, profile and garage
  refreshUserInfo: reloadUserInfo,
  getSomeUserInfo: getPath<Key<'openId'>, UserData>(
    'common/getUserInfoV2?openId={openId}',
    { interestList: [], motorCertInfoList: [] },
    'required',
  ),
  changeUserinfo: post<Partial<UserInfo>>('user/upUserInfo', 'optional'),
  uploadHeadimg: post<{ imageBase64: string }, StoredPicture>('user/uploadAvatar'),
  uploadImg: (filePath: string) => upload('common/imageUpload', { name: 'file', filePath }),
  sendSMS: postSigned<{ phone: Id }>('user/sendVerifyCodeV2', 'optional'),
  bindPhone: post<{ phone: string; code: string }>('user/bindPhone', 'optional'),
  bindWechat: post<{ accessToken: string; openId: string }>('user/bindWXLogin', 'optional'),
  userLogoff: delPath<void>('user/delUser', 'optional'),
  getFavorListV2: get<PageQuery<{ type?: string }>, ReleasePage>('user/getFavorListV2', releases),
  getMotorCertList: get<PageQuery, Paged<MotorCertInfo>>('user/getMotorCertList', rows),
  getEditMotorCert: get<Key<'motorCertId'>, MotorCertEntry>('user/getEditMotorCert'),
  setAddMotorCert: post('user/addMotorCert', 'optional'),
  updateMasterMotorCert: get<Key<'motorCertId'>>('user/updateMasterMotorCert', 'optional'),
  deleteMotorCert: del<Key<'motorCertId'>>('user/deleteMotorCert', 'optional'),

  // follows, likes, favourites, scores, feedback and reports
  userHeed: post<{ openId: string }>('common/setHeed', 'optional'),
  userUnheed: delBody<{ openId: string }>('common/delHeed', 'optional'),
  likeV2: postQuery<ContentLink>('common/setLike', 'optional'),
  unlikeV2: del<ContentLink>('common/delLike', 'optional'),
  favorV2: post<ContentLink>('common/setFavor', 'optional'),
  unfavorV2: (link: ContentLink) =>
    send('DELETE', 'common/delFavor', { query: link, body: link, withoutData: 'complete' }),
  setScore: post<ContentLink & { score: number; labelList?: unknown[] }>(
    'common/setScore',
    'optional',
  ),
  feedback: post<Feedback>('common/submitFeedback', 'optional'),
  report: post<Report>('common/submitReport', 'optional'),

  // comments
  getCommentList: getSigned<CommentQuery, Comments>('common/commentListV2', { commentList: [] }),
  getCommentReplyList: get<ReplyQuery, Replies>('common/commentReplyListV2', {
    replyCommentList: [],
  }),
  sendComment: post<CommentForm, StoredComment>('common/setCommentV2'),
  likeComment: post<{ commentId: Id; type: 0 | 1 }>('common/likeComment', 'optional'),
  removeComment: del<Key<'commentId'>>('common/delComment', 'optional'),

  // sharing, chat and app configuration
  getPassshare: get<{ code: string }, PassShareCard>('motorShare/getPassshareInfo'),
  setPassshare: get<ContentLink, string>('motorShare/setPassshare'),
  getSimpleCard: get<{ articleId: Id; articleType: string }, ReleaseCard>('common/getSimpleCard'),
  getChatToken: getPath<void, string>('chat/getToken'),
  getSingleChatId: get<{ toUserOpenId: string }, string | null>('chat/getSingleChatId', 'optional'),
  getAppAd: getPath<void, Banner | null>('appconfig/getStartAd', 'optional'),
  checkVersion: get<VersionQuery, AppVersion | null>('appconfig/checkVersion', 'optional'),
  getBannerList: get<{ bannerType: string; versionNumber: number }, Banner[]>(
    'appconfig/getBannerList',
    [],
  ),
  getBannerModelList: get<{ bannerType: string }, ModelBanner[]>(
    'appconfig/getBannerModelList',
    [],
  ),
  getLocation: get<Position, City>('common/getLocationCity'),

  // articles, videos, publications and notices
  getArticlesV4: getSigned('motorArticle/articleListV5', 'optional'),
  getArticleInfoV2: get<Key<'articleId'>, FilmData>('motorArticle/articleDetailV2'),
  getVideoInfo: get<Key<'videoId'>, { videoSourceList: VideoSource[] }>(
    'motorArticle/getVideoDetail',
    { videoSourceList: [] },
  ),
  getArticleLinkVideo: get<Key<'articleId'>, Programme>(
    'motorArticle/getLinkProgramVideoList',
    programme,
  ),
  getProgramVideoList: get<PageQuery<Key<'programId'>>, Programme>(
    'motorArticle/getProgramVideoList',
    programme,
  ),
  getReleaseList: get<PageQuery<{ type?: string }>, ReleasePage>(
    'common/getReleaseListV2',
    releases,
  ),
  getUserRelease: get<PageQuery<{ openId: string; type?: string }>, UserRelease>(
    'common/getUserReleaseListV2',
    releases,
  ),
  getHeedUserArticle: get<void, HeededUsers>('common/getHeedUserArticle', { userList: [] }),
  getSystemMessage: get<PageQuery, ReleasePage>('common/getNotifyList', releases),
  getInteractList: get<PageQuery<{ showCommentImage?: boolean }>, Paged<InteractItem>>(
    'common/getInteractList',
    rows,
  ),
  readInteract: get<object | void>('common/readInteract', 'optional'),

  // circles and questions
  getCircleInfo: get<Key<'circleId'>, CircleData>(
    'motorCircle/circleInfo',
    { circleTopArticleList: [] },
    'required',
  ),
  getCircleListV2: get<Select & Row, Paged<CircleRow>>('motorCircle/getCircleListV2', rows),
  getCircleRecommondList: get<{ ids: string }, CircleRow[]>('motorCircle/getHomeCircleList', []),
  getCircleArticleRecommendList: get('motorCircle/getCircleArticleRecommendV3', 'optional'),
  getCircleArticleLocationListv2: get<Select & { adcode: string }, Cards>(
    'motorCircle/getCircleArticleLocationListV2',
    rows,
  ),
  getArticleListByLocationV2: get<Select & Key<'locationId'>, { previewCardList: ContentCard[] }>(
    'motorCircle/getArticleListByLocationV2',
    programme,
  ),
  getLocationInfo2CircleArticle: get<Key<'locationId'>, { name: string; address: string }>(
    'motorCircle/getLocationInfo',
  ),
  getManageCircleArticleList: get<Select & Key<'circleId'>, Paged<ReleaseCard>>(
    'motorCircleManage/getCircleArticleList',
    rows,
  ),
  getCircleEditData: get<Key<'articleId'>, Row>('motorCircle/getEditCircleArticle', 'required'),
  joinCircle: postPath<Key<'circleId'>>('motorCircle/joinCircle?circleId={circleId}', 'optional'),
  quitCircle: delPath<Key<'circleId'>>('motorCircle/quitCircle?circleId={circleId}', 'optional'),
  delCircle: delPath<Key<'articleId'>>(
    'motorCircle/delCircleArticleLevel?articleId={articleId}',
    'optional',
  ),
  delCirclelArticle: postPath<Key<'id'>>(
    'motorCircle/delCirclelArticle?articleId={id}',
    'optional',
  ),
  delCirclelArticleV2: del<Key<'articleId'>>('motorCircle/delCirclelArticle', 'optional'),
  getIssueList2circleId: getSigned<Select & Key<'circleId'>, Cards>(
    'motorIssue/getIssueList2circleIdV2',
    rows,
  ),
  getCircleIssueDetail: getSigned<Key<'issueId'>, CirclePost>(
    'motorIssue/getIssueDetailV2',
    { articleImageList: [] },
    'required',
  ),
  pushCircleIssue: post<QuestionForm, { issueId: number }>('motorIssue/pubIssue'),
  setConfirmReply: postQuery<Key<'commentId' | 'issueId'>>('motorIssue/confirmReply', 'optional'),

  // routes
  roadGetDetail: get('motorRoute/routeDetail', 'optional'),
  getRoadEditData: get('motorRoute/getEditRouteDetail', 'optional'),
  previewRoad: post('motorRoute/getPreviewPolyline', 'optional'),

  // used vehicles
  getSecondList: get<PageQuery<SecondFilterResult>, ContentPage>('second/getSecondList', posts),
  getMySecondList: get<PageQuery<{ status: number }>, ReleasePage>(
    'second/getReleaseList',
    releases,
  ),
  getSecondDetail: get<SecondKey, SecondDetail>('second/getSecondDetail'),
  setSecondDetailFromEdit: get<SecondKey, SecondForm>(
    'second/getEditSecondDetail',
    { imageList: [], serviceList: [] },
    'required',
  ),
  pushSecond: post<SecondForm, SecondKey>('second/pushSecond'),
  removeSecond: del<SecondKey>('second/delSecond', 'optional'),
  downSecond: postQuery<SecondKey, boolean>('second/downSecond'),
  upSecond: postQuery<SecondKey, boolean>('second/upSecond'),
  changeSecondPrice: postQuery<SecondKey & { price: Id }>('second/editPrice', 'optional'),
  refreshSecond: post<object | void, boolean | null>('second/refreshAll', 'optional'),
  getSecondWechat: get<SecondKey, string>('second/getWxNumber'),
  getSecondPhone: get<SecondKey, string>('second/getPhone'),

  // models and owner reviews
  getMotorList: getSigned<Brand, BrandModels>(
    'motorLib/getBrandModelListV3',
    { recommendList: [], motorModelList: [], sortMotorClass: [] },
    'required',
  ),
  getBrandInfo: get<Key<'brandId'>, Omit<BrandModels, 'motorModelList'>>(
    'motorLib/getBrandModelList',
    { recommendList: [], sortMotorClass: [] },
    'required',
  ),
  getRecommendBrandV2: get<{ bannerType: string }, RecommendedBrand[]>(
    'common/getRecommendBrandV2',
    [],
  ),
  motorModelInfoV4: getSigned<Key<'modelId'>, MotorModelInfo>('motorLib/motorModelInfoV4'),
  getMotorTypeInfo: get<Key<'motorId'>, VersionDetail>('motorLib/motorTypeInfo'),
  getMotorTypeList: get<Key<'modelId'>, MotorTypeInfo[]>('motorLib/motorTypeList', []),
  getMotorPrice: get<Key<'modelId'>, MotorTypeInfo[]>('motorLib/motorTypeList', []),
  getMotoDataByModel: get<Key<'motorId'>, MotorVersion>('motorLib/getMotorInfoById'),
  getMotorInfoByIdList: get<{ motorIdList: string }, ListedVersion[]>(
    'motorLib/getMotorInfoByIdList',
    [],
  ),
  getMotorSimpleParams: get<Key<'modelId'>, SimpleParams>(
    'motorLib/motorParamsSimple',
    { motorConfigure: [] },
    'required',
  ),
  getMotorParams: getSigned<ParamsQuery, ParamsTable>(
    'motorLib/motorParamsV2',
    { motorParamsList: [] },
    'required',
  ),
  getMotorEngineSound: get<Key<'modelId'> & { soundId?: Id }, Partial<EngineSound>>(
    'motorLib/motorEngineSound',
    {},
  ),
  getVideoManual: get<Key<'modelId'>, ManualVideo[]>('motorLib/motorVideoManualList', []),
  getMotorImageListV2: get<Key<'modelId'> & Row, Paged<PictureGroup>>(
    'motorLib/motorImageListV2',
    rows,
  ),
  getMotorImageColorDetail: get<Key<'modelId'>, ModelColours>('motorLib/motorImageColorDetail', {
    colorList: [],
    motorList: [],
  }),
  getCarFriendAlbum: get<ModelPage, Paged<AlbumPhoto, { total?: number }>>(
    'motorLib/getCarFriendAlbum',
    rows,
  ),
  getMotorModelLinkList: getPath<Key<'modelId'>, MotorModelList>(
    'motorLib/motorModelLinkList?modelId={modelId}',
    models,
  ),
  getMotoFav: get<PageQuery, MotorModelList>('motorLib/getFavorMotorModelList', models),
  getMotoPriceCount: get<{ modelId?: Id; motorId?: Id }, PriceCount>('motorLib/motorPriceCount'),
  getMotoRealTestList: get<Key<'modelId'> & { motorId?: Id }, MeasuredVersion>(
    'motorLib/motorRealTest',
    {},
  ),
  getMotoListByRealTest: get<Key<'modelId'>, MotorTypeInfo[]>('motorLib/motorListByRealTest', []),
  getRank: motorLib.getRankMotorModelListV2,
  getSearchParams: getPath<void, ModelFilterGroup[]>('motorLib/searchMotorParamsKey', []),
  searchMotor: post<PageQuery<Row>, Found>('motorLib/searchMotorV2?page={page}&size={size}', {
    searchMotorList: [],
  }),
  searchMotorCount: post<PageQuery<Row>, Found>(
    'motorLib/searchMotorRespCount?page={page}&size={size}',
    { searchMotorList: [] },
  ),
  getMotorReviewV2: get<ModelPage, ContentPage>('motorReview/reviewListV2', posts),
  getMotorReviewDetailV2: get<Key<'reviewId'>, MotorReview>('motorReview/reviewDetailV2'),
  getMotorReviewInfoV2: get<Key<'modelId'>, ModelReviewInfo>('motorReview/modelReviewInfoV2'),
  getEditReviewDetail: get<Key<'reviewId'>, StoredReview>(
    'motorReview/getEditReviewDetail',
    { reviewItemList: [] },
    'required',
  ),
  sendReview: post<ReviewRecord, { reviewId: number }>('motorReview/pushReview'),
  delReview: postQuery<Key<'reviewId'>>('motorReview/delReview', 'optional'),

  // search
  globalSearch: postSigned<SearchQuery, SearchResult>('search/globalSearchV3', {}),
  searchKeywordList: get<{ keyword: string; type: string }, SearchHint[]>(
    'search/getKeywordListV2',
    [],
  ),
  getHotkey: get<PageQuery | void, HotKey[]>('search/getKeyRank', []),
}

/** Brings the stored user record up to date; answers whether the server has said anything. */
async function reloadUserInfo() {
  const { openId } = store.userInfo
  try {
    const { code, data } = await send<UserInfo>('GET', 'user/userInfo')
    console.log('用户信息', { code, openId: data?.openId })
    // The answer may outlive the login that asked.
    if (code === 200 && openId && store.userInfo.openId === openId) keepUserInfo(data)
    return Boolean(code)
  } catch (error) {
    console.log('login: request error', error)
    return false
  }
}

type VersionQuery = { channel: string; versionNumber: number }
type Brand = { brandId: Id; energyType?: string }
type Comments = { commentList: CommentItem[]; total?: number }
type ReplyQuery = PageQuery<{ parentId: Id; commentId?: Id; showCommentImage?: boolean }>
type Replies = { replyCommentList: CommentItem[]; total?: number }
type UserRelease = { keys: string[]; releaseList: ContentCard[] }

/** Users whom the viewer follows, or may want to. */
type HeededUsers = { userList: ListedUser[]; recommend?: boolean }
