// What is known of one version, by rule from the tables of parameters and equipment.
import type { Model } from './data/models'
import { picture, sizeOf } from './data/pictures'
import { type Equipment, equipment, type Param, params } from './data/version_facts'
import type { Version } from './data/versions'
import { modelNames } from './records'
import type { World } from './world'

/**
 * Wraps around the list: index 5 in a list of two gives the second item. The index must not be
 * negative, so model ids have to start at 101.
 */
const pick = <T>(list: T[], i: number) => list[i % list.length]!

/** The first and third version of a model are alike; the second differs in a few values. */
const special: Record<number, Record<string, string>> = {
  10102: {
    front_disc: '320',
    rear_disc: '220',
    curb_weight: '186',
    test_speed_100: '',
    test_brake: '37.2',
    tire_brand: '倍耐力',
    // Blanks at the ends are no difference.
    frame_type: ' 钢管编织 ',
    engine_model: 'KV471 ',
  },
  10104: { fuel_tank: '14/16' },
}

/**
 * Classes of parameters left blank for electric models; the class below is blank for all others.
 */
const fuelOnly = [3, 4]
const electricOnly = 9

/**
 * The first rule that applies wins, so the order matters: special values, blanks by energy type,
 * untested figures, values from the model, and last the table.
 */
export function paramOf({ key, classId, values }: Param, version: Version, model: Model) {
  const own = special[version.id]?.[key]
  // Compared with undefined so that a blank special value still counts.
  if (own !== undefined) return own
  const isElectric = model.energyType === 'ELECTRIC'
  if (isElectric ? fuelOnly.includes(classId) : classId === electricOnly) return ''
  if (isElectric && (key === 'fuel_tank' || key.startsWith('engine'))) return ''
  if (key.startsWith('test_') && !version.tested && version.id > 10103) return '-'
  // A displacement of 500 gives '471'.
  if (key === 'engine_displacement_precise' && model.displacement)
    return String(model.displacement - 29)
  if (key === 'seat_height') return String(model.seatHeight ?? '')
  const place = params.findIndex((param) => param.key === key)
  // Versions numbered 01 to 03 take no shift. From 04 on, every fourth parameter moves by the
  // version's last two digits: modelId 103, version 04 and place 8 give index 2 + 4 = 6.
  const ofVersion = version.id % 100 > 3 && place % 4 === 0 ? version.id % 100 : 0
  return pick(values, version.modelId - 101 + ofVersion)
}

/**
 * price is absent on normal equipment, a number on an option sold by itself, and null on one that
 * comes within a kit.
 */
export interface Equipped {
  isNormal: boolean
  value?: string
  price?: number | null
}

export function equippedWith({ key }: Equipment, version: Version): Equipped | undefined {
  if (version.id === 10701) return undefined
  const place = equipment.findIndex((item) => item.key === key)
  // The second part of the key must be a number; otherwise state is NaN and the result undefined.
  const [, group] = key.split('_')
  const ofVersion = version.id % 100 > 3 && place % 3 === 0 ? version.id : 0
  // The last item of each group is one that only few versions have.
  const state = (version.modelId - 101 + place * 3 + Number(group) + ofVersion) % 8
  if (state < 4) return { isNormal: true, value: state === 3 ? '前后' : '' }
  // For modelId 103, place 3, group 1 and no shift, state is (2 + 9 + 1) % 8 = 4, and the price
  // 500 + 60 = 560.
  if (state === 4) return { isNormal: false, value: '', price: 500 + place * 20 }
  if (state === 5) return { isNormal: false, value: '竞技套件内含', price: null }
  return undefined
}

/** What it costs on the road. */
export function costs({ price }: Version) {
  // A version without a price gets zeros and no list, not the fixed fees alone.
  if (!price) return { basePrice: 0, mustPrice: 0, mustList: [], tax: 0 }
  const tax = Math.round(price / 11.3)
  const mustList = [
    { name: '购置税', value: tax, remark: '裸车价格 ÷ 1.13 × 10%' },
    { name: '交强险', value: 400, remark: '一年，排量250cc以上' },
    { name: '上牌费用', value: 519, remark: '各地车管所收费不同' },
    { name: '车船税', value: 300 },
  ]
  // 1219 is the sum of the fixed fees, 400 + 519 + 300, and must change with them. A price of
  // 33,900 has a tax of 3,000 and a mustPrice of 4,219.
  return { basePrice: price, mustPrice: tax + 1219, mustList, tax }
}

/** Pictures as class and short name. */
const pictures: Record<number, string> = {
  10101: '1 s27, 1 s2, 2 s3, 3 b1, 9 s9',
  10102: '1 b1',
  10701: '',
}

/**
 * Versions without an entry get three pictures worked out from their ids: 10305 of model 103 gives
 * '1 b3, 2 s10, 1 s15'.
 */
export const picturesOf = ({ id, modelId }: Version) =>
  (pictures[id] ?? `1 b${((modelId - 101) % 24) + 1}, 2 s${(id % 33) + 1}, 1 s${(id % 31) + 2}`)
    .split(', ')
    .filter(Boolean)
    .map((entry) => {
      const [imageClass, name] = entry.split(' ') as [string, string]
      const imageUrl = picture(name)
      const [width, height] = sizeOf(imageUrl)
      return { imageClass: Number(imageClass), imageUrl, preViewImageUrl: imageUrl, width, height }
    })

/**
 * Relies on every version pointing to a model of this world; a lost one would surface as undefined
 * in the caller.
 */
export const modelOf = (world: World, { modelId }: Version) =>
  world.models.find(({ id }) => id === modelId)!

/** The names that every record of a version carries. */
export function versionNames(world: World, { id, name, modelId, price, tested }: Version) {
  // motorId is the id of the version, not of the model, and motorName leaves out the brand.
  const { modelName, brandName } = modelNames(world, modelId)
  const motorName = `${modelName} ${name}`
  return { motorId: id, motorName, modelId, modelName, brandName, price, isTest: tested }
}
