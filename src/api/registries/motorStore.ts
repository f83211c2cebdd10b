import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type {
  BrandClasses,
  ClassedGoods,
  FittingGoods,
  GoodsFound,
  SeriesGoods,
  ItemParams,
  SizeChart,
  SkuChoice,
  StoreBrandInfo,
  StoreItem,
  StoreRecommend,
  StoreSection,
  StyleAlbum,
} from '@/types/goods'
import type { DeliveryTerms, GoodsInfo, GoodsReviews } from '@/types/goods_detail'
import type { AlbumPhoto } from '@/types/media'
import type { MonthCount } from '@/types/model'
import type { ServiceMatch, ServicePartsFound } from '@/types/service'
import { get, getPath, getSigned, post, postFilter } from '../calls'

type Feed = PageQuery<Row>
type Items = StoreItem[]
type Goods = Paged<StoreItem, { total?: number }>
type Item = { itemCode: string }
type Select = { select: string }
const byMenu = ['page', 'size', 'logicItemId'] as const

/** Goods, their brands, albums, reviews and prices. */
export const motorStore = {
  brandInfo: get<{ brandId: Id }, StoreBrandInfo>('motorStore/brandInfo'),
  getBrandClass: get<{ brandId: Id; masterClass: string }, BrandClasses>(
    'motorStore/getBrandClass',
  ),
  getGoodsByBrandV2: postFilter<Row, Goods>('motorStore/getGoodsByBrandV2', [
    'brandId',
    'page',
    'size',
  ]),
  getGoodsSelectClass: get('motorStore/getGoodsSelectClass', 'optional'),
  getStoreBrand: getPath<void, StoreBrandInfo[]>('motorStore/getStoreBrand'),
  getStoreItemInfoV2: getSigned<Item, GoodsInfo>('motorStore/getStoreItemInfoV2'),
  getStoreSelectClass: get<Select, StoreSection[]>('motorStore/getStoreSelectClass'),
  storeSelectByParams: postFilter<Row, GoodsFound>('motorStore/storeSelectByParams', byMenu),
  getItemPriceTrend: get('motorStore/getItemPriceTrend', 'optional'),
  getItemSizeParams: get<Item, SizeChart>('motorStore/getItemSizeParams'),
  getItemParams: get<{ itemCodes: string }, ItemParams>('motorStore/getItemParams'),
  getStoreAlbum: getSigned<AlbumQuery, Paged<StyleAlbum>>('motorStore/getStoreAlbum'),
  getStoreFriendAlbum: get<PageQuery<{ spuCode: string }>, Album>('motorStore/getStoreFriendAlbum'),
  getSpuReviewListV2: getSigned<ReviewQuery, GoodsReviews>('motorStore/getSpuReviewListV2'),
  pushItemReview: post('motorStore/pushItemReview', 'optional'),
  getItemListBySpu: getSigned<{ spuCode: string }, Goods>('motorStore/getItemListBySpu'),
  getChannelPrice: getSigned('motorStore/getChannelPrice', 'optional'),
  getStoreRankBySelect: getSigned<RankQuery, Goods>('motorStore/getStoreRankBySelect'),
  newItemCountByMonthly: get<void, MonthCount[]>('motorStore/newItemCountByMonthly'),
  pubItemReleaseDate: getSigned<Feed, Goods>('motorStore/pubItemReleaseDate'),
  getStoreRecommendV2: getSigned<Select, StoreRecommend>('motorStore/getStoreRecommendV2'),
  getStoreItemRecommendV2: getSigned<Feed, Goods>('motorStore/getStoreItemRecommendV2'),
  getLowPriceItemList: getSigned('motorStore/getLowPriceItemList', 'optional'),
  getItemByItemCodeList: getPath<string[], Items>(
    'motorStore/getItemByItemCodeList?itemCodeList={}',
  ),
  getItemListByMotor: getSigned<Feed, FittingGoods>('motorStore/getItemListByMotor'),
  getMyFavorItemList: get<PageQuery, Goods>('motorStore/getMyFavorItemList'),
  storeSelectByHome: postFilter<Row, GoodsFound>('motorStore/storeSelectByHome', byMenu),
  getGoodsBySpuCode: getSigned<Feed, SeriesGoods>('motorStore/getGoodsBySpuCode'),
  getItemLinkUrlByChannel: getSigned('motorStore/getItemLinkUrlByChannel', 'optional'),
  getItemListByCircle: getSigned<Feed, ClassedGoods>('motorStore/getItemListByCircle'),
  getSkuListBySpu: getSigned<{ spuCode: string }, SkuChoice>('motorStore/getSkuListBySpu'),
  matchServiceProject: getSigned<Row, ServiceMatch>('motorStore/matchServiceProject'),
  selectItemByParams: postFilter<Row, ServicePartsFound>('motorStore/selectItemByParams', [
    'page',
    'size',
  ]),
  selectItemByModelId: getSigned<Feed, ServicePartsFound>('motorStore/selectItemByModelId'),
  selectItemIsMatchMotor: getSigned<Fit, { isMatch: boolean }>('motorStore/selectItemIsMatchMotor'),
  getChannelInfo: getSigned<ChannelQuery, DeliveryTerms>('motorStore/getChannelInfo'),
}

type Album = Paged<AlbumPhoto, { total: number }>
type AlbumQuery = PageQuery<Item & { imageClass: number }>
type Fit = Item & { modelId: Id }
type ChannelQuery = { adcode: string; channelId: Id }
type ReviewQuery = PageQuery<Select & { spuCode: string }>
type RankQuery = PageQuery<Select & { masterClass: string }>
