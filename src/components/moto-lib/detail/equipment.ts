/** The equipment on a model's poster, in this order, by the server's ids. */
const table: [id: number, name: string, icon: string][] = [
  [2, 'ABS', '\ue79e'],
  [46, 'TFT彩色仪表', '\ue7a1'],
  [29, '电子快排', '\ue7a4'],
  [6, '牵引力控制(TC)', '\ue79c'],
  [94, '车联网T-BOX', '\ue799'],
  [18, '无钥匙启动', '\ue7a5'],
  [32, '胎压监测', '\ue7a6'],
  [26, '定速巡航', '\ue79b'],
  [33, '电子油门', '\ue797'],
  [3, '全车LED灯源', '\ue7a3'],
]

export const equipmentOf = (configures: { configureId: number }[]) =>
  table
    .filter(([id]) => configures.some(({ configureId }) => configureId === id))
    .map(([, name, icon]) => ({ name, icon }))
