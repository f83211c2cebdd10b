import { picture } from './pictures'

/** The letter is the category; the number leads to the picture. */
const products: [category: string, image: number, brand: string, name: string, styles: string][] = [
  ['A', 1, 'RIDGEON', '全盔 R9', '亮橙 899 | 哑黑 849'],
  ['A', 16, 'OLDMAN', '复古半盔', '奶白 369 | 酒红 369'],
  ['B', 3, 'RIDGEON', '四季骑行服', '蓝白 1299 | 纯黑 1299'],
  ['C', 2, 'GRIPPA', '护指骑行手套', '黑橙 259 | 黑灰 239'],
  ['D', 4, 'STEPPO', '中帮骑行靴', '黑红 699 | 全黑 679'],
  ['E', 15, 'DUSTY', '骑行风镜', '幻彩 189 | 透明 129'],
  ['F', 9, 'BOXLINE', '铝合金尾箱 45L', '黑色 1180 | 银色 1180'],
  ['F', 11, 'BOXLINE', '防水骑行背包', '墨绿 328 | 深蓝 328'],
  ['G', 8, 'HOLDIT', '骑行手机支架', '标准版 168 | 无线充电版 298'],
  ['H', 5, 'SLIKO', '全合成机油 10W-40', '1L 86 | 4L 318'],
  ['H', 10, 'SLIKO', '链条清洁润滑套装', '随身装 45 | 车库装 79'],
  ['H', 14, 'VOLTAN', '免维护电瓶 12V', '7Ah 218 | 10Ah 278'],
  ['M', 12, 'STOPPER', '浮动刹车盘', '前盘 560 | 后盘 320'],
  ['M', 13, 'RV', '碳纤尾段排气', '短款 1580 | 长款 0'],
  ['M', 6, 'RAINGRIP', '半热熔轮胎', '120/70 620 | 160/60 780'],
  ['X', 7, 'LOCKA', '碟刹报警锁', '黄色 139 | 黑色 139'],
]

/** One style of a product. */
export const goods = products.flatMap(([category, image, brandName, spuName, styles]) =>
  styles.split(' | ').map((style, i) => {
    const [itemName, price] = style.split(' ')
    const spuCode = `${category}${String(image).padStart(3, '0')}`
    return {
      itemCode: `${spuCode}${i + 1}`,
      spuCode,
      brandName,
      spuName,
      itemName,
      /** null while nobody has set a price. */
      guidePrice: Number(price) || null,
      previewItemImageUrl: picture(`g${image}`),
    }
  }),
)
