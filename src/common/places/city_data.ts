import type { CityInfo } from '@/catalogue'
import { cities } from '../tables/cities'

export interface City extends CityInfo {
  /** The initial of the name. */
  aleph: string
}
interface Province extends CityInfo {
  /** The whole province first. */
  cityList: CityInfo[]
}

const provinces =
  '11北京市 12天津市 13河北省 14山西省 15内蒙古 21辽宁省 22吉林省 23黑龙江省 31上海市 32江苏省 33浙江省 34安徽省 35福建省 36江西省 37山东省 41河南省 42湖北省 43湖南省 44广东省 45广西壮族 46海南省 50重庆市 51四川省 52贵州省 53云南省 54西藏 61陕西省 62甘肃省 63青海省 64宁夏回族 65新疆维吾尔 71台湾省 81香港 82澳门'

/** Takes '3301杭州市' apart. */
const row = (text: string): CityInfo => ({
  name: text.replace(/^\d+/, ''),
  adcode: String(parseInt(text)).padEnd(6, '0'),
})

const readCities = (): City[] =>
  Object.entries(cities).flatMap(([aleph, rows]) =>
    rows.split(' ').map((text) => ({ ...row(text), aleph })),
  )

const readProvinces = (): Province[] =>
  provinces.split(' ').map((text) => {
    const { name, adcode } = row(text)
    const inside = cityData.city
      .filter((each) => each.adcode.startsWith(text.slice(0, 2)) && each.adcode !== adcode)
      .sort((a, b) => Number(a.adcode) - Number(b.adcode))
      .map((each) => ({ name: each.name, adcode: each.adcode }))
    const whole = inside.length ? `全${name.replace(/壮族|回族|维吾尔/, '')}` : name
    return { name, adcode, cityList: [{ name: whole, adcode }, ...inside] }
  })

const hot =
  '3301杭州市 3100上海市 1100北京市 6101西安市 5000重庆市 5101成都市 5301昆明市 4602三亚市'

export const country: Readonly<CityInfo> = { name: '全国', adcode: '000000' }

let city: City[] | undefined
let city2: Province[] | undefined

/** The tables are read when they are first needed: pages with a filter of cities open sooner so. */
export const cityData = {
  /** Cities and prefectures by initial, then code. */
  get city() {
    return (city ??= readCities())
  },
  get city2() {
    return (city2 ??= readProvinces())
  },
  hot_city: hot.split(' ').map(row),
}
