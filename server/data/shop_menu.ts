import type { World } from '../world'
import { picture } from './pictures'

/** Collections of goods, each with the filter that describes it. */
const classes: [name: string, image: string, params?: object][] = [
  ['头盔', 'g1', { classCode: 'A' }],
  ['骑行服', 'g3', { classCode: 'B' }],
  ['手套', 'g2', { classCode: 'C' }],
  ['骑行靴', 'g4', { classCode: 'D' }],
  ['碳纤维头盔', 'g16', { classCode: 'A', material: ['碳纤维'] }],
  ['箱包', 'g9', { classCode: 'F' }],
  ['电子设备', 'g8', { classCode: 'G' }],
  ['养护', 'g5', { classCode: 'H' }],
  ['中价好物', 'g15', { minPrice: 200, maxPrice: 500 }],
  ['改装件', 'g12', { classCode: 'M' }],
  ['全部装备', 'g11'],
]

/** The collections beside one, which comes first itself; some have a glyph. */
export function siblings(world: World, id: number) {
  const all = shopMenu(world).classList
  const at = all.findIndex(({ logicItemId }) => logicItemId === id)
  if (at < 0) return []
  const beside = at < 5 ? all.slice(0, 5) : all.slice(5)
  return [all[at], ...beside.filter((item) => item !== all[at])].map((item) =>
    item.logicItemId % 5 ? item : { ...item, icon: '\ue782' },
  )
}

/** The classes and brands that lead into the shop. */
export const shopMenu = ({ goodsBrands }: World) => ({
  classList: classes.map(([logicName, image, params], i) => ({
    logicItemId: 90_101 + i,
    logicName,
    logicImage: picture(image),
    params,
  })),
  brandList: goodsBrands.slice(1, 6).map(({ brandId, brandName, brandLogo }, i) => ({
    logicItemId: 90_201 + i,
    logicName: brandName,
    logicImage: brandLogo,
    params: { brandId },
  })),
})
