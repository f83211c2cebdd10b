import { areaList } from '@vant/area-data'

// Provinces, their cities and districts, by their place in the columns of a picker.

interface Region {
  name: string
  adcode: string
}
const rows = (list: Record<string, string>): Region[] =>
  Object.entries(list).map(([adcode, name]) => ({ name, adcode }))

const provinces = rows(areaList.province_list)
const cities = rows(areaList.city_list)
const districts = rows(areaList.county_list)
const within = (list: Region[], { adcode } = { adcode: '-' }, digits: number) =>
  list.filter((region) => region.adcode.startsWith(adcode.slice(0, digits)))

export const ProvinceList = () => provinces.map(({ name }) => name)
export const CityList = (province: number) => within(cities, provinces[province], 2)
export const AreaList = (province: number, city: number) =>
  within(districts, CityList(province)[city], 4)
export const getAdCode = (province: number, city: number, district: number) =>
  AreaList(province, city)[district]?.adcode ?? ''
