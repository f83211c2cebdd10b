import { picture } from './pictures'
import { ridingTeams } from './riding_teams'

export interface Team {
  id: number
  by: string
  title: string
  imageUrl: string
  from: string
  to: string
  /** Days until the start. */
  days: number
  /** 1 sign-up open, 2 under way, 3 ended, 9 called off. */
  activityStatus: number
  members: string[]
  /** hh:mm, 07:30 without it. */
  time?: string
  /** The moment that its organiser has chosen. */
  at?: number
  /** How many riders may join. */
  limit?: number
  /** Where it gathers; 杭州市 without it. */
  adcode?: string
  place?: { latitude: number; longitude: number; poiId?: string }
  /** More covers. */
  pictures?: string[]
  content?: string
  /** Its places are known by their names alone. */
  bare?: boolean
}

const rows: [by: string, title: string, image: string, to: string, status: number][] = [
  ['rider', '周六看日出，五点出发', 's8', '云岭垭口', 1],
  ['rider', '沿江夜骑，慢速队', 's6', '老码头', 2],
  ['rider', '去年的枫叶还在等我们', 's2', '枫林', 3],
  ['club', '云岭环线两日', 's1', '云岭镇', 1],
  ['lin', '湖边咖啡局', 's5', '青石湖', 1],
  ['beijixing', '风车下编队练习', 's7', '风车山脊', 2],
  ['tiechui', '林道入门课', 's9', '枫林林道', 3],
  ['zhaojie', '女骑春游', 's13', '花田村', 3],
  ['laohe', '海边吃海鲜', 's3', '渔港', 3],
  ['gaoyuan', '进藏前的拉练', 's10', '沙丘营地', 9],
  ['dawn', '五点半的湖', 's5', '青石湖', 3],
  ['ahui', '跑山不跑快', 's12', '云岭垭口', 3],
  ['kafei', '一百公里喝杯咖啡', 's11', '梯田咖啡', 3],
  ['nanfeng', '海风日记', 's4', '东滩', 2],
  ['yunding', '等云', 's8', '观云台', 1],
]

/** rider started three and joined the others. */
const known = rows.map(([by, title, image, to, activityStatus], i): Team => ({
  id: 41 + i,
  by,
  title,
  imageUrl: picture(image),
  from: '杭州北门加油站',
  to,
  days: activityStatus === 1 ? 2 + i : 1 - i,
  activityStatus,
  members: [...new Set([by, 'rider', 'momo', 'yezi'])],
}))

export const teams = [...known, ...ridingTeams]
