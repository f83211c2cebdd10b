/**
 * Turns a table of call names, grouped by area, into a set of full paths for lookup. When the
 * module loads, each string is split at single spaces and every name gets its area in front, so
 * the point entry yields 'point/getPointBodyDetailV2' and 'point/pointDetailV3'. Where a list runs
 * over several literals, each one but the last must end in a space; without it two names fuse and
 * neither path is in the set. A doubled space would add a bare 'area/' entry. Lookups are exact:
 * case counts, and a path carries no leading slash or query.
 */
const byArea = {
  address: 'addOrUpdateAddress delAddress getMyAddressList updateDefaultAddress',
  common:
    'cancelTopComment commentListV2 getDrivingLicenseOcr getPreviewCardByArticle setTopComment',
  motorArticle:
    'articleListV5 articleListV6 exclusiveColumn getDataByVirtureCard getHomeShortVideo',
  motorCircle:
    'getArticleList2circleIdV5 getCircleArticleV3 getCircleSquareArticleList ' +
    'getCircleVideoRecommendV2 getHotRecommendData getRecommendHotCircleVideo',
  motorCoupon:
    'getCouponListBySpu getCouponsCenter getMyCouponList getMyUsableCouponList ' +
    'getRecommendCoupon receiveCoupon',
  motorIssue: 'getIssueDetailV2 getIssueList2circleIdV2 getIssueListV2',
  motorLib:
    'getBrandModelListV3 getMaintainVideo getMotorModelManualList motorModelInfoV4 motorParamsV2',
  motorOrder:
    'addGoodsInShoppingCar calculateShoppingCarPrice closeOrder completeOrder confirmOrder ' +
    'createOrder delGoodsInShoppingCar delOrder getExpressInfo getMyOrderList getOrderInfo ' +
    'getOrderPayParams getOrderPayStatus getOrderReviewInfo getShoppingCarGoodsList ' +
    'getWaitReviewOrderList moveToMyFavor pubOrderReview updateOrderAddress',
  motorQuality: 'qualityDetailV2 qualityListByModelV2 qualityListV2',
  motorStore:
    'getChannelInfo getChannelPrice getGoodsByBrandV2 getGoodsBySpuCode getItemLinkUrlByChannel ' +
    'getItemListByCircle getItemListByMotor getItemListBySpu getLowPriceItemList getSkuListBySpu ' +
    'getSpuReviewListV2 getStoreAlbum getStoreItemInfoV2 getStoreItemRecommendV2 ' +
    'getStoreRankBySelect getStoreRecommendV2 matchServiceProject pubItemReleaseDate ' +
    'selectItemByModelId selectItemByParams selectItemIsMatchMotor storeSelectByHome ' +
    'storeSelectByParams',
  point: 'getPointBodyDetailV2 pointDetailV3',
  saleService:
    'addReturnExpressInfo applyAfterSales cancelAfterSaleApply getAfterSaleInfo ' +
    'getAfterSalesGoods getMyAfterSaleList',
  search: 'globalSearchV3',
  serviceShop: 'getMotorShopList getShopAvailableTimeList',
  user:
    'addMotorCertV2 getMyFansList getMyHeedList getMyReceiveLikeList qrCodeLoginBindUser ' +
    'sendVerifyCodeV2',
  workOrder: 'getWorkOrderInfo getWorkOrderRecords',
}

/** Paths of the calls that must be signed. */
export const signedCalls = new Set(
  Object.entries(byArea).flatMap(([area, names]) =>
    names.split(' ').map((name) => `${area}/${name}`),
  ),
)
