/*
 * Makes the riding teams: first a handful written out for particular states, then a regular series
 * computed from its index. Both go through one helper that supplies defaults and splits the
 * pictures. In the series, status 1 comes with days ahead and the other two statuses with days
 * past or, at their nearest, yesterday.
 */
import { pictures } from './pictures'
import type { Team } from './teams'

/**
 * The order matters, since teams take their members from the front: `club` comes first and so
 * belongs to each slice that it leads. `yupan` stands at index 16, beyond the twelve who lead
 * regular teams, so no leader is listed twice beside him.
 */
const many = (
  'club lin plain dawn longname ahui momo daqiang nanfeng luobo tiechui qiqi laohe yezi xiaoman ' +
  'saidao yupan beijixing shiliu bobo zhaojie fugu kafei taotao yunding'
).split(' ')

const row = (id: number, title: string, images: string, more: Partial<Team>): Team => {
  // The first picture becomes the cover and the rest the gallery: "s8 s7 s2" leaves two in
  // `pictures`.
  const [imageUrl = '', ...further] = pictures(images)
  // Settled before the object is built because the default `members` needs it. A caller who passes
  // `members` replaces that list and must include the leader himself.
  const by = more.by ?? 'lin'
  return {
    id,
    by,
    title,
    imageUrl,
    pictures: further,
    from: '武林门广场',
    to: '龙井&梅坞 #1 坡度12%',
    days: 2,
    activityStatus: 1,
    members: [by],
    ...more,
  }
}

/** One for each state that a team can be in, for `rider` who looks at it. */
const states = [
  row(140_001, '龙井早茶团，喝完就回', 's8 s7 s2', {
    members: many.slice(0, 12),
    by: 'club',
    limit: 20,
    time: '06:30',
    days: 1,
  }),
  row(140_002, '五台车的小队', 's5', { members: many.slice(0, 5), by: 'club', limit: 5, days: 5 }),
  row(140_003, '夜里看城市灯火', 's6', {
    members: ['lin', 'rider', 'momo'],
    days: 0,
    time: '23:30',
  }),
  row(140_004, '已经在路上了', 's10', { activityStatus: 2, days: 0, time: '00:10' }),
  row(140_005, '上个月的茶山', 's11', { activityStatus: 3, days: -30 }),
  row(140_006, '一个人也出发', 's13', { by: 'rider', days: 20 }),
  row(140_007, '说走就走', '', { to: '路的尽头看星星的地方', bare: true, days: 3 }),
  row(140_008, '二十台车去灯塔', 's4', {
    to: '五百公里外的灯塔',
    members: many.slice(0, 20),
    by: 'club',
    limit: 30,
    days: 8,
  }),
]

/**
 * Spread into a row, so `from` here replaces the default. Indexes 0 to 18 use the first city; the
 * last ten alternate between the other two, five each.
 */
const cities = [
  { adcode: '330100', from: '武林门广场' },
  { adcode: '510100', from: '天府广场东侧停车场入口' },
  { adcode: '310100', from: '人民广场' },
]
const titles = ['周末茶山慢骑', '下班后的弯道', '新手第一次跑山', '雨后看云海', '清晨第一杯茶']

/** Enough of them for several pages of one point, and exactly one page of another. */
const regular = Array.from({ length: 29 }, (_, i) =>
  row(140_101 + i, `${titles[i % 5]}（第${i + 1}期）`, `s${1 + (i % 14)}`, {
    by: many[i % 12],
    ...cities[i < 19 ? 0 : 1 + (i % 2)],
    to: i < 19 ? '龙井&梅坞 #1 坡度12%' : '茶山摩托驿站',
    activityStatus: 1 + (i % 3),
    days: i % 3 ? -i : i + 1,
    members: i ? [many[i % 12], 'yupan'] : many,
    limit: i ? 10 : 30,
  }),
)

export const ridingTeams = [...states, ...regular]
