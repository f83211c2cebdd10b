import { picture } from './pictures'

/** Riding points; one without a place on the map has no distance. `type` 2 is a shop, 3 a dealer. */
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

const hangzhou = { city: '杭州市', adcode: '330100' }
const chengdu = { city: '成都市', adcode: '510100' }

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

const projects = [[], [1004, 1006], [2007], [2006, 2004, 1002, 3012, 2003]]
const views = [12_345, 1000, 999, 5600, 860]

export const points = [...known, ...further].map(({ image, ...point }, i) => ({
  ...(point.id === 77 ? { city: '酒泉市', adcode: '620900' } : point.id < 92 ? hangzhou : chengdu),
  district: ['西湖区', '临安区', '新城区'][i % 3],
  pointClass: i % 7,
  projectList: projects[i % projects.length],
  shopCert: i % 2,
  browseCount: views[i % views.length],
  score: i % 6 ? 10 - (i % 6) * 1.5 : 0,
  signCount: (i * 317) % 2600,
  ...point,
  imageUrl: picture(image),
}))
