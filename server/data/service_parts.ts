/*
 * Reads a text table of maintenance parts once and derives two lists from it: styles for display
 * and stock units for sale. Both come from the same rows, so a part and its stock can't drift
 * apart. Projects stand beside them and name the classes of parts they need, which are the codes
 * in the first column. The styles' type is imported as a type only, so `products.ts` can import
 * this list without a cycle at run time.
 */
import { picture } from './pictures'
import type { Style } from './products'
import type { Sku } from './skus'

/**
 * What maintenance needs: class | style | brand | product | name | picture | price | stock | its
 * parameters. Of the oils some say their content in odd ways, or not at all.
 */
const rows = `
H01|H110001|SLIKO|街道机油|0.7L 装|g5|69.9|150|mark=10W-40 content=0.7 base=全合成
H01|H110002|VOLTAN|100%全合成 酯类&PAO #1|1L 装|g5|86|150|mark=10W-40 content=1 base=全合成
H01|H110003|SLIKO|旅行机油|4L 桶装|g5|318|5|mark=10W-40 content=4 base=半合成
H01|H110004|SLIKO|样品机油|试用装|g10|9.9|150|mark=10W-40 content=0 base=矿物油
H01|H110005|DUSTY|赛道机油|1L 装|g5|128|40|mark=10W-40 content=1L base=全合成
H01|H110006|DUSTY|通用机油|散装|g5|56|150|mark=10W-40 base=矿物油
H01|H110007|VOLTAN|限量机油|1L 装|g5|199|1|mark=10W-40 content=1 base=全合成
H01|H110008|VOLTAN|冬季机油|1L 装|g5|92|0|mark=10W-40 content=1 base=半合成
H01|H110009|SLIKO|长效机油|1L 装|g5|108|60|mark=10W-40 content=1 base=全合成
H01|H110010|SLIKO|踏板机油|0.8L 装|g5|59|60|mark=10W-40 content=0.8 base=半合成
H01|H110011|RIDGEON|拉力机油|1L 装|g5|138|60|mark=10W-40 content=1 base=全合成
H01|H110012|RIDGEON|城市机油|1L 装|g5|78|60|mark=10W-40 content=1 base=半合成
H01|H110013|SLIKO|街道机油|1L 装|g5|89|60|mark=15W-50 content=1 base=全合成
H01|H110014|VOLTAN|高温机油|1L 装|g5|99|60|mark=15W-50 content=1 base=半合成
H01|H110015|SLIKO|低温机油|1L 装|g5|95|60|mark=5W-40 content=1 base=全合成
H02|H110021|STOPPER|机油滤清器|标准款|g13|38|60|
H02|H110022|RV|高流量机油滤清器|赛用款|g13|88|12|
H05|H110031|SLIKO|发动机清洗剂|300ml|g10|45|60|
H06|H110041|SLIKO|链条清洁润滑套装|体验装|g10|12.5|60|
H07|H110051|VOLTAN|铱金火花塞|单支|g14|76|60|
H07|H110052|VOLTAN|镍合金火花塞|单支|g14|32|0|
H08|H110061|SLIKO|机油添加剂|抗磨型|g5|48|60|mark=10W-40
H08|H110062|DUSTY|机油添加剂|清净型|g5|66|60|mark=10W-40
FRONT_TIRE|M110071|RAINGRIP|公路轮胎 前轮|120/70 ZR17|g6|620|8|size=120/70_ZR17
FRONT_TIRE|M110072|RAINGRIP|半热熔轮胎 前轮|120/70 ZR17|g6|880|3|size=120/70_ZR17
FRONT_TIRE|M110073|DUSTY|全地形轮胎 前轮|110/80 R19|g6|560|8|size=110/80_R19
REAR_TIRE|M110081|RAINGRIP|公路轮胎 后轮|160/60 ZR17|g6|780|8|size=160/60_ZR17
REAR_TIRE|M110082|RAINGRIP|半热熔轮胎 后轮|160/60 ZR17|g6|1080|8|size=160/60_ZR17
REAR_TIRE|M110083|DUSTY|全地形轮胎 后轮|150/70 R17|g6|690|8|size=150/70_R17
M11|M110091|STOPPER|烧结刹车片 前轮|一副|g12|69.9|150|
M11|M110092|STOPPER|陶瓷刹车片 前轮|一副|g12|129|5|
M12|M110093|STOPPER|烧结刹车片 后轮|一副|g12|59.9|150|
M13|M110094|RV|钢管护杠|亮黑|g12|468|20|`

/**
 * Turns the short keys of the table into the key and label that a parameter carries. A new key in
 * a row needs an entry here first.
 */
const paramNames: Record<string, [paramsKey: string, name: string]> = {
  mark: ['engine_oil_mark', '标号'],
  content: ['engine_oil_content', '容量'],
  base: ['engine_oil_base', '类型'],
  size: ['tire_size', '规格'],
}

/**
 * Narrows `previewParamsList`: here it is always present, if perhaps empty, and each entry has its
 * `paramsKey`.
 */
interface ServicePart extends Style {
  classCode: string
  previewParamsList: { name: string; value: string; paramsKey: string }[]
}

/**
 * `trim` drops the line break at the start, which would otherwise become a row without cells. The
 * length of 9 is only asserted, not checked: a part without parameters still needs its closing
 * bar, or `params` is undefined and splitting it throws.
 */
const table = rows
  .trim()
  .split('\n')
  .map((row) => row.split('|') as string[] & { length: 9 })

/**
 * Each part is a product of its own, as its `spuCode` is made from its `itemCode`: H110001 gives
 * SPUH110001. Splitting empty parameters yields one empty string, which `filter(Boolean)` removes
 * before it could be looked up as a key.
 */
export const serviceParts = table.map(
  ([classCode, itemCode, brandName, spuName, itemName, image, price, , params]): ServicePart => ({
    classCode,
    itemCode,
    brandName,
    spuName,
    itemName,
    spuCode: `SPU${itemCode}`,
    price: Number(price),
    guidePrice: Number(price),
    previewItemImageUrl: picture(image),
    itemImageUrl: picture(image),
    browseCount: 430,
    favorCount: 21,
    score: 8.8,
    goodsPrivilegeList: ['QUALITY_SECURITY', 'CUSTOMER_SERVICE'],
    previewParamsList: params
      .split(' ')
      .filter(Boolean)
      .map((pair) => {
        const [key, value] = pair.split('=')
        // An unknown key has no pair to take apart, so a misspelt one throws as the module loads.
        const [paramsKey, name] = paramNames[key]
        // Blanks separate the parameters, so a value writes its own as an underscore:
        // "120/70_ZR17" becomes "120/70 ZR17", the form used in `serviceNeeds`. Only the first
        // underscore is replaced.
        return { paramsKey, name, value: value.replace('_', ' ') }
      }),
  }),
)

/**
 * One unit for each part, with an empty size since parts don't come in several. H110001 becomes
 * KH110001 at 69.9 with 150 in stock; a stock of 0 is kept as a row.
 */
export const serviceSkus = table.map(([, itemCode, , , , , price, stock]): Sku => ({
  skuCode: `K${itemCode}`,
  itemCode,
  size: '',
  price: Number(price),
  inventory: Number(stock),
  channelId: 3,
}))

export interface ServiceProject {
  projectKey: string
  projectName: string
  className?: string
  classCodeList: string[]
  /** What the work costs. */
  labour: number
}

/**
 * `classes` is a list separated by blanks, in the order given: "H05 H01" becomes two codes with
 * H05 first. Labour left out counts as 0.
 */
const project = (
  projectKey: string,
  projectName: string,
  classes: string,
  labour = 0,
  className = '',
): ServiceProject => ({
  projectKey,
  projectName,
  className,
  labour,
  classCodeList: classes.split(' '),
})

/** By kind. The clutch needs a part that nobody sells, and so do all air filters. */
export const serviceProjects: Record<string, ServiceProject[]> = {
  MAINTENANCE: [
    project('MINOR_PROTECT', '小保养', 'H01 H02', 30),
    project('ENGINE_CLEAN', '发动机清洗', 'H05 H01', 45.5),
    project('CHAIN_CARE', '链条养护', 'H06'),
    project('SPARK_PLUG', '更换火花塞', 'H07', 60, '火花塞'),
    project('OIL_ADDITIVE', '机油养护', 'H08', 20),
    project('CLUTCH', '更换离合片', 'H99', 200),
  ],
  TIRE: [
    project('CHANGE_FRONT_TIRE', '更换前轮胎', 'FRONT_TIRE', 50),
    project('CHANGE_REAR_TIRE', '更换后轮胎', 'REAR_TIRE', 60),
  ],
  BRAKE: [project('FRONT_BRAKE', '前刹车片', 'M11'), project('REAR_BRAKE', '后刹车片', 'M12')],
  AIR_FILTER: [project('AIR_FILTER', '空气滤清器', 'H98')],
  GUARD_BAR: [project('GUARD_BAR', '护杠', 'M13')],
}

/** A workshop has its vehicle taken apart. */
export const manyProjects = {
  modelId: 109,
  projects: Array.from({ length: 300 }, (_, i) => {
    // Relies on the front brake standing before the rear one in `BRAKE`.
    const [front, rear] = serviceProjects.BRAKE
    const { projectKey, projectName, classCodeList } = i % 2 ? rear : front
    // The index keeps the keys distinct: 0 gives FRONT_BRAKE_0 and 299 gives REAR_BRAKE_299.
    // `project` splits a string, so it gets the single class code rather than the array; labour
    // falls back to 0.
    return project(`${projectKey}_${i}`, `${projectName} ${i + 1}`, classCodeList[0])
  }),
}

/** What models need, where that isn't as usual: oil, litres, tyre at the front and at the back. */
export const serviceNeeds: Record<number, [mark: string, litres: string, ...tyres: string[]]> = {
  101: ['10W-40', '2.1', '120/70 ZR17', '160/60 ZR17'],
  102: ['10W-40', '暂无', '120/70 ZR17', '160/60 ZR17'],
  103: ['20W-60', '3.5', '110/80 R19', '150/70 R17'],
}
