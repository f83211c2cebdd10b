import { models } from './models'
import { picture } from './pictures'

export interface Circle {
  id: number
  name: string
  /** openId of the owner; empty while the circle looks for one. */
  master: string
  imageUrl: string
  remark: string
  members: number
  /** The model whose riders meet here. */
  modelId?: number
  posts: number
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
  imageUrl: picture(image),
  remark,
  members,
  posts: Math.round(members / 3),
})

const figures: Record<number, Partial<Circle>> = {
  106: { members: 998, posts: 999 },
  109: { posts: 0 },
}

export const circles: Circle[] = [
  {
    ...circle(1, '烈风 500 车友圈', 'rider', 'b1', 1500, '烈风车主的家，提车先来报到。'),
    modelId: 101,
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
  circle(314, '川藏线互助', 'gaoyuan', 's10', 6030),
  circle(315, '机车摄影', 'yezi', 's4', 1120),
  circle(316, '新手上路', '', 'b18', 980),

  // One for nearly every other model.
  ...models.slice(1, 22).map((model, i) => ({
    ...circle(317 + i, `${model.name} 车友圈`, '', `b${i + 2}`, 120 + ((i * 337) % 2900)),
    modelId: model.id,
    ...figures[model.id],
  })),
]

/** "rider 301": rider is a member of circle 301. */
export const joined = new Set([
  ...circles
    .filter(({ id }) => id < 326 && id !== 304 && id !== 310)
    .map(({ id }) => `rider ${id}`),
  'workshop 325',
  'lin 1',
  'lin 301',
])
