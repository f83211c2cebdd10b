import type { Style } from './data/products'

/** Names of the parameters, in the order of the tables that show them. */
export const paramNames = {
  brand: '品牌',
  series: '系列',
  material: '材质',
  colour: '颜色',
  weight: '重量',
  season: '适用季节',
  standard: '执行标准',
  origin: '产地',
  warranty: '质保',
  packing: '包装清单',
  remark: '备注',
}

const pick = <T>(list: T[], i: number) => list[i % list.length]

/** What is known of a style. Some values are equal for all, some missing, some empty. */
export function paramsOfItem({ itemCode, brandName, spuName, itemName, previewParamsList }: Style) {
  const number = Number(itemCode.slice(1))
  const listed = (name: string) => previewParamsList?.find((row) => row.name === name)?.value
  if (itemCode === 'Z95001') return {}
  return {
    brand: brandName,
    series: spuName,
    colour: listed('颜色') ?? itemName,
    ...(listed('材质') && { material: listed('材质') }),
    weight: `${320 + (number % 23) * 65}g`,
    season: '四季通用',
    ...(number % 3 && { standard: pick(['GB 811-2022', 'ECE 22.06'], number) }),
    origin: number % 4 ? '浙江' : '',
    warranty: '1年',
    packing: '主体 × 1、说明书 × 1、合格证 × 1、收纳袋 × 1，部分批次附赠贴纸一套，以实物为准',
    remark: '',
  }
}
