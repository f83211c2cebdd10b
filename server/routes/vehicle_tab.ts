// What the tab 选车 shows beside the lists of brands.
import { on, paged } from '../core'
import { modelBanners } from '../data/appconfig'
import { modelRow } from '../vehicles'

/** How many models each block recommends, and of which kind. */
const recommended: Record<string, [count: number, energyType: string]> = {
  0: [8, 'FUEL'],
  2: [12, 'FUEL'],
  3: [6, 'FUEL'],
  4: [5, 'ELECTRIC'],
}

on('GET appconfig/getRecommendModelV2', ({ world, query }) => {
  // An index without a block, such as 1, gets a count of 0 and so an empty list.
  const [count, kind] = recommended[query.index] ?? [0]
  const fitting = world.models.filter(({ energyType }) => energyType === kind)
  return fitting.slice(0, count).map((model) => modelRow(world, model))
})

on('GET common/getRecommendBrandV2', ({ world, query }) => {
  const electric = query.bannerType === 'MOTOR_LIB_ELECTRIC'
  // For the electric banner only electric brands pass, three at most; otherwise each brand passes,
  // up to seven.
  return world.brands
    .filter(({ isElectric }) => isElectric || !electric)
    .slice(0, electric ? 3 : 7)
    .map(({ id, name, logo }) => ({ brandId: id, brandName: name, brandLogo: logo }))
})

on('GET appconfig/getBannerModelList', ({ query }) => modelBanners[query.bannerType] ?? [])

on('GET motorLib/getFavorMotorModelList', ({ world, me, query }) => {
  // A key reads like "lin MOTOR_MODEL 101", and split gives the id at index 2. The blank after the
  // open id keeps "lin" from matching the keys of "lina".
  const mine = [...world.favors].filter((key) => key.startsWith(`${me.openId} MOTOR_MODEL `))
  // Reversed, the last key in favors comes first. A key whose model isn't found adds no row.
  const rows = mine.toReversed().flatMap((key) => {
    const model = world.models.find(({ id }) => id === Number(key.split(' ')[2]))
    return model ? modelRow(world, model) : []
  })
  // One has only its large picture.
  if (rows[2]) rows[2] = { ...rows[2], preViewImageUrl: '' }
  return { motorModelList: paged(rows, query) }
})
