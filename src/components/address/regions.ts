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
/** A region's code begins with the first digits of its parent's. */
const within = (list: Region[], around: Region | undefined, digits: number) =>
  around ? list.filter(({ adcode }) => adcode.startsWith(around.adcode.slice(0, digits))) : []

export const ProvinceList = () => provinces.map(({ name }) => name)
export const CityList = (province: number) => within(cities, provinces[province], 2)
export const AreaList = (province: number, city: number) =>
  within(districts, CityList(province)[city], 4)
export const getAdCode = (province: number, city: number, district: number) =>
  AreaList(province, city)[district]?.adcode ?? ''
