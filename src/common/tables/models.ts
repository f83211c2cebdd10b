/** Sale state of a model or version. */
export const MOTO_MODEL_SALE_STATUS: Record<number, string> = {
  0: '停产',
  1: '在售',
  2: '即将上市',
  3: '未引进',
  4: '未上市',
}

const classes: [code: number, name: string, icon: string][] = [
  [1, '街车', '\ue725'],
  [2, '跑车', '\ue728'],
  [3, '拉力', '\ue722'],
  [4, '复古', '\ue726'],
  [5, '踏板', '\ue727'],
  [6, '三轮', '\ue724'],
  [7, '巡航', '\ue72c'],
  [8, '越野', '\ue72e'],
  [9, '弯梁', '\ue72a'],
  [10, '全地形', '\ue72b'],
  [11, '旅行', '\ue729'],
  [12, 'MINI', '\ue72d'],
]

/** One record a class: its name under its code, and its icon. */
export const MOTOR_MODEL_CLASS: ({ icon: string } & Record<number, string>)[] = classes.map(
  ([code, name, icon]) => ({ [code]: name, icon }),
)
export const MOTO_MODEL_CLASS: Record<number, string> = Object.fromEntries(classes)
