import { picture } from './pictures'

/** The letter is the category; the number leads to the picture. */
const products: [category: string, image: number, brand: string, name: string, styles: string][] = [
  ['A', 1, 'RIDGEON', '全盔头盔 R9', '亮橙 899 | 哑黑 849'],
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

/**
 * Many more of each class: its letter, how many, their pictures, brand and kinds, and what they are
 * made of. None in "周边"; of "揭面盔" there are exactly 20. Those in "配件" are styles of five
 * products, the others have one style each.
 */
const series: [string, number, images: string, brand: string, kinds: string, materials: string][] =
  [
    ['A', 101, '1 16', 'RIDGEON', '全盔 揭面盔 半盔 越野盔 拉力盔', '碳纤维 玻璃钢 ABS'],
    ['B', 23, '3', 'DUSTY', '网眼骑行服 皮衣 骑行裤 雨衣 保暖衣', '尼龙 牛皮'],
    ['C', 5, '2', 'GRIPPA', '短手套 长手套', '羊皮 尼龙'],
    ['D', 23, '4', 'STEPPO', '短靴 长靴 骑行鞋', '牛皮 超纤'],
    ['E', 23, '15', 'DUSTY', '护膝 护肘 护甲背心 护腰 护颈', '尼龙 EVA'],
    ['F', 21, '9 11', 'BOXLINE', '边箱 车顶箱 驮包 油箱包', '铝合金 尼龙'],
    ['G', 23, '8', 'HOLDIT', '蓝牙耳机 行车记录仪 充电器', '塑料 铝合金'],
    ['H', 19, '5 10 14', 'SLIKO', '齿轮油 链条油 清洁剂', '全合成 半合成'],
    ['M', 19, '12 13 6', 'STOPPER', '刹车皮 避震 脚踏', '不锈钢 铝合金'],
    ['X', 23, '7', 'LOCKA', '链条锁 车罩', '合金钢 尼龙'],
  ]
const colours = ['黑色', '白色', '橙色、黑色', '蓝色、白色、红色']
const favours = [999, 1234, 10_000, 12_000, 99_999]
/** Steep, as rankings are. The search takes them for thousands. */
const viewsAt = (place: number) => Math.round(1100 / (1 + place / 8))

const pick = <T>(list: T[], i: number) => list[i % list.length]

interface Listed {
  itemCode: string
  spuCode: string
  brandName: string
  spuName: string
  itemName: string
  /** 0 while nobody has set one. */
  price: number
  guidePrice: number | null
  image: string
  /** Their own class within that of the letter. */
  className?: string
  previewParamsList?: { name: string; value: string }[]
}

const first = products.flatMap(([category, image, brandName, spuName, styles]) =>
  styles.split(' | ').map((style, i): Listed => {
    const [itemName, price] = style.split(' ')
    const spuCode = `${category}${String(image).padStart(3, '0')}`
    return {
      itemCode: `${spuCode}${i + 1}`,
      spuCode,
      brandName,
      spuName,
      itemName,
      price: Number(price),
      guidePrice: Number(price) || null,
      image: `g${image}`,
    }
  }),
)

const more = series.flatMap(([category, count, images, brandName, kinds, materials]) =>
  Array.from({ length: count }, (_, i): Listed => {
    const product = category === 'X' ? Math.min(i, 4) : i
    const className = pick(kinds.split(' '), product)
    const colour = pick(colours, i)
    // The last but one of a class has only a guide price, the last none at all.
    const price = i < count - 2 ? 59 + ((i * 137) % 41) * 60 : 0
    return {
      itemCode: `${category}${97_001 + i}`,
      spuCode: `SPU${category}${97_001 + product}`,
      brandName,
      spuName: `${className} ${100 + product}`,
      itemName: colour.split('、')[0],
      price,
      guidePrice: price || (i === count - 2 ? 199 : null),
      image: `g${pick(images.split(' '), i)}`,
      className,
      previewParamsList: [
        { name: '材质', value: pick(materials.split(' '), i) },
        { name: '颜色', value: colour },
      ],
    }
  }),
)

/** One style of a product, as lists show it. The letter of its code is its class. */
export const goods = [...first, ...more].map(({ image, ...item }, i) => ({
  ...item,
  previewItemImageUrl: picture(image),
  itemImageUrl: picture(image),
  // A cheap one leads the ranking.
  browseCount: item.itemCode === 'H0101' ? 1286 : viewsAt((i * 192) % 313),
  favorCount: pick(favours, i + 2),
  score: i % 7 ? 8.6 : 0,
}))
