import { picture, pictures } from './pictures'
import { specialPoints } from './special_points'

/** A riding point; one without a place on the map has no distance. */
export interface Point {
  id: number
  name: string
  imageUrl: string
  lat?: number
  lng?: number
  /** 2 a shop, 3 a dealer. */
  type?: number
  city: string
  adcode: string
  district: string
  /** What riders come for. */
  pointClass: number
  projectList: number[]
  shopCert: number
  isSticker: boolean
  browseCount: number
  score: number
  signCount: number

  /** openId of who created it. */
  by?: string
  /** 1 open to everybody, 2 under review, 3 refused, for the reason in `verifyLog`. */
  status: number
  verifyLog?: string
  remark: string
  address: string
  /** As the rider chose it on the map. */
  location?: object
  /** How hard it is to reach. */
  level?: number
  facilityList: number[]
  serviceList: number[]
  /** Absent where nobody measures it. */
  weather?: string
  temperature?: number
  shop?: {
    businessStatus: number
    phoneNumber: string
    startTime?: string
    endTime?: string
    certImageUrl?: string
  }
  /** By class: 1 cover, 2 shop, 3 surroundings, 4 riders, 10 stickers. */
  photos: Record<number, string[]>
  /** How many photos riders have posted from there. */
  album: number
  /** How many riders have been there lately, and how many have scored it. */
  visitors: number
  reviews: number
  /** Who created it and who completed which sections. */
  builders: { by: string; sections: string[] }[]
  /** Percent of its data that is there, and what is missing. */
  complete: number
  missing: string[]
  /** Stands on the map, though its record can't be had. */
  lost?: boolean
}

const known = [
  { id: 71, name: '青石湖观景台', image: 's5', lat: 30.21, lng: 120.02 },
  { id: 72, name: '云岭垭口', image: 's8', lat: 30.45, lng: 119.6 },
  { id: 73, name: '风车山脊', image: 's7', lat: 30.6, lng: 119.81 },
  { id: 74, name: '老码头咖啡', image: 's3', lat: 30.28, lng: 120.16, type: 2 },
  { id: 75, name: '梯田一号弯', image: 's11' },
  { id: 76, name: '枫林林道入口', image: 's9', lat: 30.02, lng: 120.4 },
  { id: 77, name: '沙丘营地', image: 's10', lat: 40.1, lng: 94.6 },
  { id: 78, name: '北门机车行', image: 's31', lat: 30.271, lng: 120.151, type: 3 },
  { id: 79, name: '运河边集合点', image: 's6', lat: 30.2695, lng: 120.1485 },
  { id: 80, name: '骑士补给站', image: 's25', lat: 30.2705, lng: 120.1485, type: 2 },
]

const hangzhou = { city: '杭州市', adcode: '330100', districts: '西湖区 临安区 余杭区' }
const chengdu = { city: '成都市', adcode: '510100', districts: '龙泉驿区 都江堰市 青羊区' }
const shanghai = { city: '上海市', adcode: '310100', districts: '浦东新区 青浦区 崇明区' }
const jiuquan = { city: '酒泉市', adcode: '620900', districts: '敦煌市 敦煌市 敦煌市' }

/** Out of the way of those that are looked for nearby. */
const names =
  '竹海大弯 茶山驿站 水库东岸 石门隘口 油菜花坡 老铁桥 松果营地 夕照坪 卡丁车场 溪谷咖啡 云顶车行 ' +
  '龙泉山顶 熊猫驿站 雪山观景台 天府集合点 锦江夜骑点 青城后山 麦田练车场 都江堰口 火锅车友会 彭州林道 川西车行 邛海弯'
const further = names.split(' ').map((name, i) => ({
  id: 81 + i,
  name,
  image: `s${1 + (i % 14)}`,
  lat: (i < 11 ? 29.7 : 30.9) - i / 50,
  lng: (i < 11 ? 119.3 : 103.8) - i / 50,
  type: i % 11 === 9 ? 2 : i % 11 === 10 ? 3 : undefined,
}))

const shanghaiNames =
  '东滩日出点 滴水湖环湖路 佘山小弯道 外滩夜骑集合点 枫泾古镇 朱家角码头 天马山赛车场 奉贤海边 淀山湖大堤 青浦安驾练车场 ' +
  '崇明岛最东边那座看得见货轮也看得见日出的白色小灯塔停车场 长兴岛桔园 嘉定卡丁车场 金山城市沙滩 浦江郊野公园 横沙渡口 ' +
  '江湾机车行 七宝驿站 临港大道 松江林道 苏河湾咖啡 共青森林入口 老港越野场 泖港水杉路 新场车友会 顾村集合点 宝山废铁桥 南汇嘴观海点'
const byTheSea = shanghaiNames.split(' ').map((name, i) => ({
  id: 132_001 + i,
  name,
  image: `s${1 + (i % 14)}`,
  lat: 31.23 - i / 60,
  lng: 121.47 + (i % 5) / 20,
  type: i % 8 === 6 ? 2 : i % 8 === 0 && i ? 3 : undefined,
}))

const projects = [[], [1004, 1006], [2007], [2006, 2004, 1002, 3012, 2003]]
const views = [12_345, 1000, 999, 5600, 860]
/** Half of the ones around Hangzhou are race tracks, and nobody practises there. */
const hangzhouClasses = [1, 3, 6, 3, 4, 3, 2, 3, 0, 3]
const cityOf = (id: number) =>
  id === 77 ? jiuquan : id > 132_000 ? shanghai : id < 92 ? hangzhou : chengdu
const builders = ['club', 'lin', 'ahui', 'zhaojie', 'gaoyuan']
const weathers = ['晴', '多云', '小雨', '阴']

const plain = [...known, ...further, ...byTheSea].map(({ image, ...point }, i): Point => {
  const isShop = Boolean(point.type)
  const { city, adcode, districts } = cityOf(point.id)
  const creator = point.id > 132_000 && point.id <= 132_024 ? 'rider' : builders[i % 5]
  return {
    city,
    adcode,
    district: districts.split(' ')[i % 3],
    pointClass: i < 21 ? hangzhouClasses[i % 10] : i % 7,
    projectList: projects[i % projects.length],
    shopCert: i % 2,
    isSticker: i % 4 === 1,
    browseCount: views[i % views.length],
    score: i % 6 ? 10 - (i % 6) * 1.5 : 0,
    signCount: (i * 317) % 2600,
    ...point,
    by: creator,
    status: { 132_004: 2, 132_007: 3 }[point.id] ?? 1,
    verifyLog: point.id === 132_007 ? '封面图片模糊，请重新上传' : undefined,
    remark: `${point.name}，路面干净，弯道连贯，适合周末半日骑行。早上人少，中午记得找树荫停车。`,
    address: `环山路 ${18 + i} 号`,
    level: i % 5 || undefined,
    facilityList: i % 3 ? [1, 2, 5].slice(0, 1 + (i % 3)) : [],
    serviceList: isShop ? [4, 5, 6, 7] : [],
    weather: weathers[i % 4],
    temperature: 12 + (i % 17),
    shop: isShop
      ? {
          businessStatus: 1 + (i % 2),
          phoneNumber: '0571-88886666',
          startTime: '09:00',
          endTime: '21:00',
        }
      : undefined,
    photos: { 1: [picture(image)], 3: pictures('s15 s18') },
    album: i % 13,
    visitors: i % 6 ? 3 + (i % 9) : 0,
    reviews: i % 6 ? 1 + (i % 3) : 0,
    builders: [
      { by: creator, sections: [] },
      { by: i < 15 ? 'rider' : 'yezi', sections: ['环境图片'] },
    ],
    complete: 80,
    missing: ['体验项目'],
    imageUrl: picture(image),
  }
})

export const points: Point[] = [...plain, ...specialPoints]
