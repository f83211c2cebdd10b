import { picture } from './pictures'

/** What the page of a model shows of its own; the others are made by rule. */
interface ModelDetail {
  priceStr?: string
  /** Frames of the view from all sides. */
  frames?: number
  images?: number
  params?: string
  /** Name, value, unit, place and rating of each measured test. */
  tests?: string
  ranks?: [name: string, place: number, type: string][]
  news?: string[]
  banners?: number
  /** Quick actions that it has. */
  actions?: string
  /** Posts of its circle, and those about modifications. */
  posts?: [all: number, modified?: number]
  /** The models related to it. */
  related?: number[]
  /** Photos of riders, and how many of them are sent. */
  album?: [total: number, sent: number]
  hotRank?: number
}

const all = 'motorPrice motorParams motorManual motorEngineSound motorCircleIssue motorPriceCount'

export const commonDetail: ModelDetail = {
  images: 40,
  params: '最大马力 35 kW, 座高 790 mm, 油箱容量 15 L, 排量 471 cc, 发动机形式 并列双缸',
  actions: `${all} motorQuality`,
  related: [101, 102, 103],
  album: [2, 2],
}

export const modelDetails: Record<number, ModelDetail> = {
  101: {
    priceStr: '33,800-36,800元',
    params: '排量 471 cc',
    tests:
      '零百加速 5.21 s 12 较好, 制动距离 38.6 m 3 优秀, 百公里油耗 3.2 L/100km 45 一般,' +
      '轮上马力 44.1 ps 60, 0-400加速 13.8 s 88 较差',
    ranks: [
      ['性能榜', 3, 'performance_1'],
      ['热度榜', 12, 'browse'],
    ],
    news: ['ARTICLE 31001', 'ARTICLE 31003', 'ARTICLE_VIDEO 32001'],
    actions: all,
    posts: [150, 100],
    related: [102, 118, 106, 109, 111, 112, 120],
    album: [250, 9],
    hotRank: 3,
  },
  102: { frames: 40, posts: [12], related: [101, 118, 111, 112], album: [7, 7], hotRank: 9 },
  103: { album: [4, 4] },
  105: { album: [9, 9] },
  106: { album: [25, 9] },
  109: { images: 3, album: [0, 0], actions: 'motorPrice' },
  116: { images: 0, params: '', banners: 2, actions: 'motorParams', related: [], album: [0, 0] },
  124: { related: [114, 106, 110], actions: 'motorParams motorQuality motorCircleIssue' },
}

export const bannersOf = (count = 0) =>
  Array.from({ length: count }, (_, i) => ({
    imageUrl: picture(`s${34 + (i % 4)}`),
    wxMiniProgramId: 'gh_model',
    wxMiniProgramPath: `pages/index?from=model${i}`,
  }))
