interface FeaturedBadge {
  image: string
  /** Width at a height of 28rpx, as before a title, and at 36rpx. */
  width: 112 | 88
  largeWidth: 150 | 112
  color: string
  /** From left to right. */
  ground: [string, string]
}

const image = (name: string) => `/static/image/circle_details_icon_${name}.png`
const wide = { width: 112, largeWidth: 150 } as const

const classes: Record<number, FeaturedBadge> = {
  1003: { ...wide, image: image('refit'), color: '#42578d', ground: ['#fafcff', '#f0f6ff'] },
  1005: { ...wide, image: image('tour'), color: '#a96d39', ground: ['#fffdfa', '#fff9f1'] },
  1009: { ...wide, image: image('use'), color: '#428d64', ground: ['#fafffe', '#effbfb'] },
}
const others: FeaturedBadge = {
  width: 88,
  largeWidth: 112,
  image: image('featured'),
  color: '#e47900',
  ground: ['#fff8f1', '#fff8f1'],
}

/** The badge of a featured post, by its class. */
export const featuredBadge = (articleClass?: number | string) =>
  classes[Number(articleClass)] ?? others
