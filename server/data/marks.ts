/** Who did what to which content: "rider CIRCLE 33001". The newest stands last. */
export const mark = (openId: string, type: string, id: number | string) => `${openId} ${type} ${id}`

export const likes = new Set<string>()

export const favors = new Set<string>()

/** "rider lin": rider follows lin. */
export const heeds = new Set(
  'lin club dawn ahui laohe gaoyuan beijixing zhaojie nanfeng'
    .split(' ')
    .map((name) => `rider ${name}`),
)
