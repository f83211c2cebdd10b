/** The shop's guarantees, in the order in which they are shown. */
const guarantees = [
  {
    type: 'SEVEN_DAY_NO_REASON',
    title: '7天无理由退换货',
    content: '商品未使用/外观完好/无损坏时，用户可申请7天无理由退换货',
    icon: '/static/image/popup_serve_icon__7.png',
  },
  {
    type: 'QUALITY_SECURITY',
    title: '正品保障',
    content: '平台销售商品均为官方正品，假一赔十',
    icon: '/static/image/popup_serve_icon_qualityproduct.png',
  },
  {
    type: 'POST_FREE',
    title: '购物免运费',
    content: '平台购物免运费',
    icon: '/static/image/popup_serve_icon_freeshipping.png',
  },
  {
    type: 'CUSTOMER_SERVICE',
    title: '售后无忧',
    content: '7x12h在线客服',
    icon: '/static/image/nav_icon_aftersales.png',
  },
]

/**
 * Filters the table, not the codes, so its order holds, unknown codes vanish and repeats count
 * once: POST_FREE, QUALITY_SECURITY, POST_FREE gives QUALITY_SECURITY, then POST_FREE. Without
 * `codes` the test is undefined and the result empty.
 */
export const guaranteesOf = (codes?: string[]) =>
  guarantees.filter(({ type }) => codes?.includes(type))
