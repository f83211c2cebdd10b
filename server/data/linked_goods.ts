/** Goods that go with models: code and name of a class, how the codes of its goods begin, and how many. */
type LinkedClass = [code: string, name: string, begin: string, count: number]

const tyres: LinkedClass[] = [
  ['FRONT_TIRE', '前轮胎', 'M0061', 1],
  ['REAR_TIRE', '后轮胎', 'M0062', 1],
]

/** By group; those that aren't here have none. */
export const linkedClasses: Record<string, LinkedClass[]> = {
  CHANGE: [
    ['M01001', '刹车', 'M', 12],
    ['F01001', '箱包', 'F', 4],
    ['G01002', '电子设备', 'G', 6],
    ['X01001', '车锁', 'X', 1],
    ['H01003', '养护', 'H', 3],
  ],
  USE: [['H01001', '机油', 'H', 7], ...tyres],
}

/** Posts about what riders fitted, by group. */
export const linkedPosts: Record<string, number> = { CHANGE: 4, EQUIP: 2 }

/** Beside "ALL", of which there are 25. */
export const fittingClasses: LinkedClass[] = [
  ['M01', '刹车', 'M', 12],
  ['F01', '箱包', 'F', 4],
  ['G01', '电子设备', 'G', 0],
  ['H01', '机油', 'H', 7],
  ...tyres,
]

export const gearClasses: LinkedClass[] = [
  ['A01001', '头盔', 'A', 32],
  ['B01001', '骑行服', 'B', 9],
  ['C01001', '手套', 'C', 0],
]
