/*
 * Serves the shop: brands, goods lists, item details, albums, reviews and the match between parts
 * and models. Goods are addressed by two codes, itemCode for a single item and spuCode for a group
 * of items. Filtered searches go through postFilter, which is also given a list of field names,
 * and the other lists mostly go through getSigned with rows or the goods constant.
 */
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
import { get, getPath, getSigned, needsData, post, postFilter, rows } from '../calls'

/**
 * Row leaves the extra fields open, so the names a list expects must be checked at its caller.
 */
type Feed = PageQuery<Row>
type Items = StoreItem[]
/**
 * total is optional, so a list can arrive without a count.
 */
type Goods = Paged<StoreItem, { total?: number }>
/**
 * Names a group, not one item: getItemListBySpu takes a spuCode and answers a page of StoreItem.
 */
type SpuKey = { spuCode: string }
/**
 * Kept apart from SpuKey so that the compiler refuses one code where the other is wanted.
 * getItemParams takes itemCodes as one string instead, and getItemByItemCodeList an array.
 */
type Item = { itemCode: string }
type BrandKey = { brandId: Id }
type Select = { select: string }
/**
 * Shared by storeSelectByParams and storeSelectByHome. Without as const the type would widen to
 * string[] and the three exact names would be lost to the compiler.
 */
const byMenu = ['page', 'size', 'logicItemId'] as const
/**
 * Passed to four calls, so treat it as read-only: an item pushed into this array would be there
 * for all of them. The list sits under storeGoodsList, and the name must match the field that
 * readers of GoodsFound and ServicePartsFound use.
 */
const goods = { storeGoodsList: [] }

/** Goods, their brands, albums, reviews and prices. */
export const motorStore = {
  brandInfo: get<BrandKey, StoreBrandInfo>('motorStore/brandInfo'),
  getBrandClass: get<BrandKey & { masterClass: string }, BrandClasses>(
    'motorStore/getBrandClass',
    {},
  ),
  getGoodsByBrandV2: postFilter<Row, Goods>(
    'motorStore/getGoodsByBrandV2',
    ['brandId', 'page', 'size'],
    rows,
  ),
  getGoodsSelectClass: get('motorStore/getGoodsSelectClass', null),
  getStoreBrand: getPath<void, StoreBrandInfo[]>('motorStore/getStoreBrand', []),
  getStoreItemInfoV2: getSigned<Item, GoodsInfo>('motorStore/getStoreItemInfoV2'),
  getStoreSelectClass: get<Select, StoreSection[]>('motorStore/getStoreSelectClass', []),
  storeSelectByParams: postFilter<Row, GoodsFound>('motorStore/storeSelectByParams', byMenu, goods),
  getItemPriceTrend: get('motorStore/getItemPriceTrend', null),
  getItemSizeParams: get<Item, SizeChart>('motorStore/getItemSizeParams', {}),
  getItemParams: get<{ itemCodes: string }, ItemParams>('motorStore/getItemParams'),
  getStoreAlbum: getSigned<AlbumQuery, Paged<StyleAlbum>>('motorStore/getStoreAlbum', rows),
  getStoreFriendAlbum: get<PageQuery<SpuKey>, Album>('motorStore/getStoreFriendAlbum', rows),
  getSpuReviewListV2: getSigned<ReviewQuery, GoodsReviews>('motorStore/getSpuReviewListV2', rows),
  pushItemReview: post('motorStore/pushItemReview', null),
  getItemListBySpu: getSigned<SpuKey, Goods>('motorStore/getItemListBySpu', rows),
  getChannelPrice: getSigned('motorStore/getChannelPrice', null),
  getStoreRankBySelect: getSigned<RankQuery, Goods>('motorStore/getStoreRankBySelect', rows),
  newItemCountByMonthly: get<void, MonthCount[]>('motorStore/newItemCountByMonthly', []),
  pubItemReleaseDate: getSigned<Feed, Goods>('motorStore/pubItemReleaseDate', rows),
  getStoreRecommendV2: getSigned<Select, StoreRecommend>('motorStore/getStoreRecommendV2'),
  getStoreItemRecommendV2: getSigned<Feed, Goods>('motorStore/getStoreItemRecommendV2', rows),
  getLowPriceItemList: getSigned('motorStore/getLowPriceItemList', null),
  getItemByItemCodeList: getPath<string[], Items>(
    'motorStore/getItemByItemCodeList?itemCodeList={}',
    [],
  ),
  getItemListByMotor: getSigned<Feed, FittingGoods>('motorStore/getItemListByMotor', {}),
  getMyFavorItemList: get<PageQuery, Goods>('motorStore/getMyFavorItemList', rows),
  storeSelectByHome: postFilter<Row, GoodsFound>('motorStore/storeSelectByHome', byMenu, goods),
  getGoodsBySpuCode: getSigned<Feed, SeriesGoods>('motorStore/getGoodsBySpuCode'),
  getItemLinkUrlByChannel: getSigned('motorStore/getItemLinkUrlByChannel', null),
  getItemListByCircle: getSigned<Feed, ClassedGoods>('motorStore/getItemListByCircle', {}),
  getSkuListBySpu: getSigned<SpuKey, SkuChoice>('motorStore/getSkuListBySpu', {}),
  matchServiceProject: getSigned<Row, ServiceMatch>('motorStore/matchServiceProject', {}),
  selectItemByParams: postFilter<Row, ServicePartsFound>(
    'motorStore/selectItemByParams',
    ['page', 'size'],
    goods,
  ),
  selectItemByModelId: getSigned<Feed, ServicePartsFound>('motorStore/selectItemByModelId', goods),
  selectItemIsMatchMotor: getSigned<Fit, { isMatch: boolean }>('motorStore/selectItemIsMatchMotor'),
  getChannelInfo: getSigned<ChannelQuery, DeliveryTerms>('motorStore/getChannelInfo', needsData),
}

/**
 * The riders' album, asked for by spuCode; total may be missing.
 */
type Album = Paged<AlbumPhoto, { total?: number }>
/**
 * Needs an itemCode and a numeric imageClass beside paging, whereas getStoreFriendAlbum needs only
 * a spuCode.
 */
type AlbumQuery = PageQuery<Item & { imageClass: number }>
/**
 * Pairs one item with one model; the answer is a single isMatch flag, so checking three items
 * takes three calls.
 */
type Fit = Item & { modelId: Id }
/**
 * Not paged: one region and one channel give one set of delivery terms.
 */
type ChannelQuery = { adcode: string; channelId: Id }
/**
 * Flattens to the paging fields plus select and spuCode, so reviews are fetched for the whole
 * group of items, not for one itemCode.
 */
type ReviewQuery = PageQuery<Select & SpuKey>
/**
 * masterClass is text, as in getBrandClass, so a numeric class must be converted first.
 */
type RankQuery = PageQuery<Select & { masterClass: string }>
