import { models } from './models'
import { picture } from './pictures'

export interface Circle {
  id: number
  name: string
  /** openId of the owner; empty while the circle looks for one. */
  master: string
  imageUrl: string
  /** The head of its page, where that differs. */
  bgImageUrl?: string
  remark: string
  members: number
  /** The model whose riders meet here. */
  modelId?: number
  posts: number
  /** The code of its WeChat group. */
  group?: { uuid: string; name: string }
  /** Members have no place in its ranking. */
  unranked?: boolean
  /** Of what its owner may change: 1 free, 2 under review, others closed; 1 without an entry. */
  states?: Record<string, number>
}

const circle = (
  id: number,
  name: string,
  master: string,
  image: string,
  members: number,
  remark = '文明交流，安全骑行。',
): Circle => ({
  id,
  name,
  master,
  imageUrl: image && picture(image),
  remark,
  members,
  posts: Math.round(members / 3),
})

/** By model, what its circle has of its own. */
const figures: Record<number, Partial<Circle>> = {
  103: {
    master: 'club',
    members: 15360,
    group: { uuid: 'group-318', name: '远帆车友微信群' },
  },
  106: { members: 998, posts: 999 },
  109: { posts: 0 },
  111: { members: 999, imageUrl: '', remark: '' },
}

const ofModel = (model: (typeof models)[number], id: number, i: number): Circle => ({
  ...circle(id, `${model.name} 车友圈`, '', '', 120 + ((i * 337) % 2900)),
  imageUrl: model.imageUrl,
  modelId: model.id,
  ...figures[model.id],
})

const korvant = models[0].brandId

/** The lists of circles that aren't about a model. */
export const circleLists = {
  HOBBY: [303, 304, 305, 306, 307, 308, 310, 312, 313, 315],
  REGION: [301, 302, 314, 339],
}

export const circles: Circle[] = [
  {
    ...circle(1, '烈风 500 车友圈', 'rider', 'b1', 1500, '烈风车主的家，提车先来报到。'),
    modelId: 101,
    states: { CIRCLE_BG_IMAGE_URL: 2, CIRCLE_REMARK: 3 },
  },
  circle(2, '新手互助角', 'lin', 's5', 0, '不懂就问，没有笨问题。'),

  circle(301, '云岭摩旅圈', 'club', 's1', 8620, '路书、天气、住宿，出发前来看一眼。'),
  circle(302, '杭州骑行圈', 'rider', 's11', 3260, '西湖边集合，龙井村喝茶。'),
  circle(303, '烂路俱乐部', 'tiechui', 's9', 2140, '没有铺装，才叫路。'),
  circle(304, '改装研究所', 'workshop', 'g13', 5480, '合法改装，越改越稳。'),
  circle(305, '女骑集合地', 'qiqi', 's13', 1980, '坐高、装备、自拍，什么都聊。'),
  circle(306, '弯心自习室', 'saidao', 'b2', 1260, '安全驾驶练习，不飙公路。'),
  circle(307, '咖啡与机油', 'kafei', 'b8', 760),
  circle(308, '复古车库', 'fugu', 'b9', 1430),
  circle(309, '通勤一族', 'momo', 'b5', 2210),
  circle(310, '电摩实验班', 'bobo', 'b7', 640),
  circle(311, '巡航慢生活', 'laohe', 'b4', 890),
  circle(312, '钓鱼佬骑行团', 'yupan', 's5', 320),
  circle(313, '追日出小分队', 'yunding', 's8', 410),
  circle(314, '川藏线互助', 'gaoyuan', 's10', 12000),
  circle(315, '机车摄影', 'yezi', 's4', 1120),
  circle(316, '新手上路', '', 'b18', 980),

  // One for nearly every other model that has a name of its own.
  ...models.slice(1, 22).map((model, i) => ofModel(model, 317 + i, i)),

  { ...circle(338, '换件&拼团 #1 省50%?', 'workshop', 'g12', 1), unranked: true },
  circle(339, '江边早骑团', 'rider', 's6', 88, '六点集合，七点半上班。'),

  // And for all models of the brand with the longest list.
  ...models
    .slice(22)
    .filter(({ brandId }) => brandId === korvant)
    .map((model, i) => ofModel(model, 340 + i, i)),
]

/** "rider 301": rider is a member of circle 301. */
export const joined = new Set([
  ...circles
    .filter(({ id }) => id < 326 && ![2, 304, 310].includes(id))
    .map(({ id }) => `rider ${id}`),
  'workshop 325',
  'workshop 338',
  'lin 1',
  'lin 301',
])

/** Where a member stands in a circle; the others are 17th since 128 days. */
export const standings: Record<string, { days: number; rank: number }> = {
  'rider 318': { days: 998, rank: 12 },
}
