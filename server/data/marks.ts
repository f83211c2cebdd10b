/** Names one thing that a rider did to one piece of content: "rider CIRCLE 33001". */
export const mark = (openId = '', type: string, id: number | string) => `${openId} ${type} ${id}`

const byRider = (names: string) => names.split(', ').map((name) => `rider ${name}`)
const series = (type: string, from: number, count: number, by = 'rider') =>
  Array.from({ length: count }, (_, i) => `${by} ${type} ${from + i}`)

// Each set keeps its order: what was done last stands last.
export const likes = new Set(
  byRider('CIRCLE 33012, CIRCLE 33005, ARTICLE_VIDEO 32001, REVIEW 38002'),
)

export const favors = new Set([
  ...series('SECOND', 140001, 25),
  ...series('SECOND', 140001, 10, 'workshop'),
  ...series('MOTOR_MODEL', 130, 23),
  ...Array.from({ length: 23 }, (_, i) => `rider STORE_ITEM B${97_001 + i}`),
  ...byRider('MOTOR_MODEL 106, MOTOR_MODEL 111, STORE_ITEM A0161, STORE_ITEM M0131'),
  ...byRider('CIRCLE_VIDEO 37001, ARTICLE_VIDEO 32001, ARTICLE_VIDEO 32002, ARTICLE_VIDEO 32005'),
  ...series('CIRCLE', 331500, 11),
  ...series('MOTOR_POINT', 71, 25),
  ...byRider('CIRCLE 33009, ARTICLE 31003, ARTICLE 31001'),
])

/** A favourite that the server keeps, so that a refusal can be seen. */
export const keptFavor = 'CIRCLE 33009'

/** "rider lin": rider follows lin. */
export const heeds = new Set(
  'lin club dawn ahui laohe gaoyuan beijixing zhaojie nanfeng shiliu taotao yunding'
    .split(' ')
    .map((name) => `rider ${name}`),
)

/** "rider 71": rider has checked in there today. */
export const signIns = new Set<string>()

/** What readers chose, by reader and vote, and how they rated, by reader and content. */
export const votes = new Map([['rider 701', 7011]])
export const scores = new Map([['rider ARTICLE 31005', 8]])
