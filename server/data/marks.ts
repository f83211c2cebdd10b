/** Names one thing that a rider did to one piece of content: "rider CIRCLE 33001". */
export const mark = (openId = '', type: string, id: number | string) => `${openId} ${type} ${id}`

// Each set keeps its order: what was done last stands last.
export const likes = new Set<string>()
export const favors = new Set<string>()

/** "rider lin": rider follows lin. */
export const heeds = new Set(
  'lin club dawn ahui laohe gaoyuan beijixing zhaojie nanfeng'
    .split(' ')
    .map((name) => `rider ${name}`),
)
