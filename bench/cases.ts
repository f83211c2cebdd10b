export interface Case {
  /** Opened over the home page; without it the home page itself is measured, from its start. */
  page?: string
  /** As the first account, or with this number. */
  login?: boolean | string
  /** Tapped one after the other until the rows show, a tab, for one; the last tap is measured. */
  reach?: string[]
  /** What must stand, and is scrolled. */
  rows: string
  /** The same drawn with Vue alone, by a page of this folder. */
  bare?: string
  /** How much longer than the bare page it may take; without it 200 ms are allowed. */
  times?: number
  /** Where the finger moves: 'up' unless told. */
  scroll?: 'up' | 'down' | 'left'
  /** The first of these on the screen is tapped … */
  tap?: string
  /** … until this shows; without it until a page opens. */
  shows?: string
  /** ms that this may take; 100 unless told. */
  within?: number
}

const versions = [1, 2, 3, 4, 5, 6, 7, 8, 9, 10].map((place) => 10100 + place).join()
const feed = (select: string) => `feed.html?call=motorArticle/articleListV6&select=${select}`

/** What `npm run bench` measures; `npx tsx scripts/bench.ts NAME` measures one. */
export const cases: Record<string, Case> = {
  home: {
    rows: '.rows > .row',
    bare: feed('RECOMMEND'),
    tap: '.rows p[class*=moto-lines]',
  },
  news: {
    reach: ['text=热点'],
    rows: '.rows > .row',
    bare: feed('NEWMOTO'),
    tap: '.rows p[class*=moto-lines]',
  },
  search: {
    rows: '.rows > .row',
    tap: '.search .words',
  },
  found: {
    page: 'pages/moto-search/search-home?keyword=车&searchClass=5',
    reach: ['[data-route="pages/moto-search/search-home"] .go'],
    rows: '.results .rows > .row',
  },
  comments: {
    page: 'pages/article-detail/article?id=31007',
    rows: '.rows > .row',
    bare: 'feed.html?call=common/commentListV2&type=ARTICLE&articleId=31007',
  },
  square: {
    reach: ['.tab-bar >> text=圈子'],
    // Until this tab has come, the home page's rows are in front.
    rows: '[data-route="pages/main/circle"] .rows > .row',
    bare: 'feed.html?call=motorCircle/getCircleSquareArticleList&select=HOT',
    tap: '[role=tab]:has([alt=最新])',
    shows: '[aria-selected=true] [alt=最新]',
  },
  mall: {
    reach: ['.tab-bar >> text=商城'],
    rows: '.waterfall .card',
    tap: '.waterfall .card',
  },
  cart: {
    page: 'pages/moto-goods/shop-car',
    login: '13800000003',
    rows: '.list .card',
    tap: '.card [aria-label=选择]',
    shows: '.card [aria-pressed=true]',
  },
  // Ten versions with 250 rows.
  versions: {
    page: `pages/moto-lib/model-params-pk?motoIdList=${versions}`,
    rows: '[data-section] > .row',
    bare: `table.html?ids=${versions}`,
    times: 3,
    tap: '[aria-label=仅看差异]',
    shows: '.differing',
    within: 200,
  },
  // The same, scrolled sideways.
  'versions-aside': {
    page: `pages/moto-lib/model-params-pk?motoIdList=${versions}`,
    rows: '[data-section] > .row',
    bare: `table.html?ids=${versions}`,
    times: 3,
    scroll: 'left',
  },
  // 300 orders, 50 of them with their time running out.
  orders: {
    page: 'pages/moto-order/order-list',
    login: '13800000003',
    rows: '.rows > .row',
    tap: '.goods',
  },
  // 300 of both.
  stores: {
    page: 'pages/moto-goods/service-store-list?isJustShop=true',
    rows: '.rows > .row',
  },
  parts: {
    page: `pages/moto-goods/motor-service?select=BRAKE&motorCertInfo=${encodeURIComponent('{"modelId":109}')}`,
    rows: '.projects > .row',
    tap: '.projects [aria-pressed=false]',
    shows: '.projects [aria-pressed=true]',
  },
  second: {
    page: 'pages/moto-second/moto-second',
    rows: '.rows > .row',
    bare: 'feed.html?call=second/getSecondList&filter=0',
    tap: '.rows .card',
  },
  points: {
    page: 'pages/moto-point/point-list',
    rows: '.rows > .row',
    bare: 'feed.html?call=point/getGoPlayPointRank&select=HOT&adcode=000000',
    tap: '.rows .name',
  },
  // 2,000 messages, and 40.
  chat: {
    page: 'pages/common/chat/single-chat?conversationId=C2Claohe',
    login: true,
    rows: '.message',
    scroll: 'down',
  },
  'short-chat': {
    page: 'pages/common/chat/single-chat?conversationId=C2Clin',
    login: true,
    rows: '.message',
    scroll: 'down',
  },
}
