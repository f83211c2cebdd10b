/** The groups of goods that go with a model. */
export const linkedGroups = [
  { name: '改装升级', select: 'CHANGE' },
  { name: '装备穿搭', select: 'EQUIP' },
  { name: '相关推荐', select: 'RECOMMEND' },
  { name: '维修保养', select: 'USE' },
]
export type LinkedGroup = (typeof linkedGroups)[number]
