/*
 * Reads model data: tests, rankings, comparisons, release lists, manuals and goods linked to a
 * model. Keys and paths don't always agree: setMotorReleaseDateV2 posts a filter and gets a model
 * list back, and getRecommendModelV2 goes to a path under appconfig/. List calls share the
 * constants rows, models and ranking as their second argument.
 */
import type { DepthComparison } from '@/types/compare'
import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type { LinkedGoods } from '@/types/goods'
import type { RankedVersion, TestCentre, VersionCurves } from '@/types/measured'
import type {
  ModelInfoExpand,
  ModelRank,
  MonthCount,
  MotorModelList,
  MotorModelRow,
  RankQuery,
} from '@/types/model'
import type { ManualDocument, ModelManual } from '@/types/model_media'
import type { MaintainVideoInfo } from '@/types/service'
import { get, getPath, getSigned, models, post, postRank, rows } from '../calls'

/**
 * Also mixed into the manual list's paged query and into LinkedGoodsQuery, so a new required field
 * here would reach those callers too.
 */
type Key = { modelId: Id }
type Filter = PageQuery<Row>
/**
 * Shared by the hot, real-test and review rankings. Only motorClass is required beyond paging;
 * getBrandHotRank does without it and takes bare paging.
 */
type Rank = PageQuery<{ type?: number; timeType?: string; motorClass: Id }>

/**
 * One object is handed to five ranking calls. Treat it as read-only: a row pushed into this array
 * would be there for the other four as well.
 */
const ranking = { motorModelRankModelList: [] }

/** Models: tests, rankings, comparison and manuals. */
export const motorLib = {
  getMotorManualVideoId: get('motorLib/getMotorManualVideoId', null),
  getNewCarCountByMonthly: getPath<void, MonthCount[]>('motorLib/newCarCountByMonthly', []),
  setMotorReleaseDateV2: post<Filter, MotorModelList>('motorLib/motorReleaseDateV2', models),
  getModelSimpleInfoByIds: get<ModelIds, { motorModelList: ShortModel[] }>(
    'motorLib/getModelSimpleInfoByIds',
    models,
  ),
  getRealTestHome: get<void, TestCentre>('motorLib/getRealTestHome', {}),
  getmotorRealTestImagePk: post<TestPk, VersionCurves[]>('motorLib/motorRealTestImagePk', []),
  getMotorTypeRealTestRank: get<TestRank, Paged<RankedVersion>>(
    'motorLib/getMotorTypeRealTestRank',
    rows,
  ),
  getMotorModelManual: get<Key, ModelManual>('motorLib/getMotorModelManual'),
  getRecommendModelV2: get<{ index: number }, MotorModelRow[]>('appconfig/getRecommendModelV2', []),
  getRankMotorModelListV2: postRank<RankQuery, ModelRank>('motorLib/rankMotorModelListV2', ranking),
  depthMotorPk: get<{ motorIds: string }, DepthComparison>('motorLib/depthMotorPk'),
  getMotorHotRank: get<Rank, ModelRank>('motorLib/getMotorHotRank', ranking),
  getMotorRealTestRank: get<Rank, ModelRank>('motorLib/getMotorRealTestRank', ranking),
  getMotorReviewRank: get<Rank, ModelRank>('motorLib/getMotorReviewRank', ranking),
  getBrandHotRank: get<PageQuery, ModelRank>('motorLib/getBrandHotRank', ranking),
  getModelInfoExpand: get<Key, ModelInfoExpand>('motorLib/getModelInfoExpand', {}),
  getShareMotorConfigures: get<Key, Configured[]>('motorLib/getShareMotorConfigures', []),
  getLinkItemByModelId: get<LinkedGoodsQuery, LinkedGoods>('motorLib/getLinkItemByModelId', {}),
  getMaintainVideo: getSigned<Key, MaintainVideoInfo>('motorLib/getMaintainVideo', {}),
  getMotorModelManualList: getSigned<PageQuery<Key>, Paged<ManualDocument>>(
    'motorLib/getMotorModelManualList',
    rows,
  ),
}

/** Has its id under one of the two names. */
type ShortModel = Omit<MotorModelRow, 'modelId'> & { modelId?: number; id?: number }
/** Ids joined by commas. */
type ModelIds = { modelIds: string }
type Configured = { configureId: number }
/**
 * motorIds is one string, as in depthMotorPk, so an array of ids must be turned into text first.
 */
type TestPk = { motorIds: string; selectType: number }
/**
 * Both classes must be numbers here, whereas Rank takes its motorClass as an Id.
 */
type TestRank = PageQuery<{ testClass: number; motorClass: number }>
/**
 * modelId comes from Key and is required together with select; motorId may be left out.
 */
type LinkedGoodsQuery = Key & { select: string; motorId?: Id }
