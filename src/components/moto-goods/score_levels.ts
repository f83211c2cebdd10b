/** Filters for reviews of goods. */
export const scoreLevels = [
  { name: '全部', select: 'ALL' },
  { name: '最新', select: 'NEW' },
  { name: '好评', select: 'GOOD' },
  { name: '中评', select: 'MID' },
  { name: '差评', select: 'BAD' },
]
