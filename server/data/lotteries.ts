/*
 * Builds a fixed set of prize draws in every state from not started to drawn without a winner.
 * `lottery` lays the given fields over defaults, while `others` and `mine` make the entries, both
 * numbering their codes through `codesOf` so that codes don't clash. States and winners are
 * written by hand, not worked out from the end time or the codes. End times are relative to the
 * loading of the module.
 */
import { picture, pictures } from './pictures'
import { riders } from './riders'

/** A rider who takes part. */
export interface LotteryEntry {
  openId: string
  codes: string[]
  /** Who helped him. */
  helpers: string[]
  /** His codes that won. */
  won: string[]
}

export interface Lottery {
  id: number
  title: string
  /** 1 not started, 2 open, 3 waiting for the draw, 4 drawn, 5 drawn without a winner. */
  status: number
  endsAt: number
  images: string[]
  /**
   * `modelId` comes with a vehicle (type 1) and `itemCode` with goods (type 2); the ticket (type
   * 3) has neither.
   */
  prize: { type: number; name: string; price?: number; modelId?: number; itemCode?: string }
  prizes: number
  /** Who take part beside these entries. */
  strangers?: number
  tasks: LotteryTask[]
  entries: LotteryEntry[]
  /**
   * Can be absent although `rider` has won, as in lottery 59.
   */
  address?: object
  /** Of the prize, once it is on its way: how many entries its trace has. */
  trace?: number
}

/** Done once the rider has set that mark. */
export interface LotteryTask {
  title: string
  button: string
  path: string
  /**
   * The set in question and the rest of its key after the reader's openId: `favors` holds "rider
   * MOTOR_MODEL 101", `heeds` holds "rider laohe".
   */
  mark: ['favors' | 'heeds', string]
}

const favourite: LotteryTask = {
  title: '收藏车型「烈风 500」',
  button: '去收藏',
  path: '/pages/moto-lib/model-detail?id=101',
  mark: ['favors', 'MOTOR_MODEL 101'],
}
const follow = (openId: string, name: string): LotteryTask => ({
  title: `关注「${name}」`,
  button: '去关注',
  path: `/pages/common/user/detail?id=${openId}`,
  mark: ['heeds', openId],
})

const day = 86_400_000
const people = riders.filter((r) => !r.phone && !r.staff && !r.state).map((r) => r.openId)
/**
 * Each rider has a block of 100 numbers within the lottery; more codes than that would run into
 * the next rider's block. Lottery 54, rider 0 and 7 codes give 5400001 to 5400007.
 */
const codesOf = (lottery: number, rider: number, count: number) =>
  Array.from({ length: count }, (_, i) => String(lottery * 100_000 + rider * 100 + i + 1))

/** Riders with one code each; the first so many have won. */
const others = (lottery: number, count: number, winners = 0): LotteryEntry[] =>
  people.slice(0, count).map((openId, i) => {
    // Counts riders from 1, because number 0 belongs to `mine`.
    const codes = codesOf(lottery, i + 1, 1)
    // A winner's `won` is the very array in `codes`, so changing one in place changes both.
    return { openId, codes, helpers: [], won: i < winners ? codes : [] }
  })
/**
 * The entry of `rider`. Codes and helpers are counted separately, and the first `won` codes win:
 * `mine(64, 4, 3, 2)` has 6400001 to 6400004, three helpers, and wins with the first two.
 */
const mine = (lottery: number, codes: number, helpers = 0, won = 0): LotteryEntry => {
  const own = codesOf(lottery, 0, codes)
  return { openId: 'rider', codes: own, helpers: people.slice(0, helpers), won: own.slice(0, won) }
}

/**
 * `lottery` recognises `vehicle` and `gloves` by identity when it picks pictures. A copy with
 * equal fields would get those of the helmet, as the ticket does.
 */
const helmet = { type: 2, name: 'RIDGEON 全盔头盔 R9', price: 899, itemCode: 'A0011' }
const gloves = { type: 2, name: 'GRIPPA 护指骑行手套', price: 259, itemCode: 'C0021' }
const vehicle = { type: 1, name: 'MIROLO 薄荷 150', price: 12800, modelId: 105 }
const ticket = { type: 3, name: '赛道体验日门票' }
const home = {
  recipientName: '林一',
  phoneNumber: '13800000010',
  province: '浙江省',
  city: '杭州市',
  district: '西湖区',
  address: '山前路 8 号 2 幢 301',
}

/**
 * `days` only serves to work out `endsAt` and is taken out before the rest is spread into the
 * lottery.
 */
type Given = Pick<Lottery, 'title' | 'status' | 'prize'> & Partial<Lottery> & { days?: number }
/**
 * The end lies `days` and five hours from loading, so the default is 3 days and 5 hours ahead, and
 * -1 means 19 hours ago. Given `entries` replace the 15 default ones rather than adding to them.
 */
function lottery(id: number, { days = 3, ...given }: Given): Lottery {
  const names = given.prize === vehicle ? 'b5 b15' : given.prize === gloves ? 'g2' : 'g1 g16 s29'
  return {
    id,
    endsAt: Date.now() + days * day + 5 * 3_600_000,
    images: pictures(names),
    prizes: 1,
    tasks: [],
    entries: others(id, 15),
    ...given,
  }
}

/**
 * `status` and `days` have to be chosen to suit each other. Number 56 is still open although its
 * end has passed, the moment just before a draw.
 */
export const lotteries: Lottery[] = [
  lottery(51, {
    title: '夏日送头盔，安全每一程',
    status: 2,
    prize: helmet,
    entries: others(51, 25),
  }),
  lottery(52, { title: '收藏一台车，抽一双手套', status: 2, prize: gloves, tasks: [favourite] }),
  lottery(53, {
    title: '三步赢回一台踏板',
    status: 2,
    prize: vehicle,
    tasks: [favourite, follow('laohe', '老何的退休生活'), follow('momo', '沫沫的小踏板')],
  }),
  lottery(54, {
    title: '邀请好友，头盔更近一步；好友越多，抽奖码越多，中奖的机会也就越大',
    status: 2,
    prize: helmet,
    prizes: 3,
    strangers: 9990,
    entries: [mine(54, 7, 3), ...others(54, 9)],
  }),
  lottery(55, {
    title: '二十位好友到齐',
    status: 2,
    prize: gloves,
    strangers: 10_000,
    entries: [mine(55, 21, 20)],
  }),
  lottery(56, { title: '马上开奖', status: 2, days: -1, prize: gloves, entries: [mine(56, 2)] }),
  lottery(57, { title: '下周开抢：赛道体验日', status: 1, days: 9, prize: ticket, entries: [] }),
  lottery(58, {
    title: '等待开奖的头盔',
    status: 3,
    days: -1,
    prize: helmet,
    entries: [mine(58, 1)],
  }),
  lottery(59, {
    title: '春天的第一副手套',
    status: 4,
    days: -9,
    prize: gloves,
    entries: [mine(59, 3, 2, 1), ...others(59, 12)],
  }),
  lottery(60, {
    title: '五顶头盔都有了主人',
    status: 4,
    days: -20,
    prize: helmet,
    prizes: 5,
    entries: [mine(60, 2), ...others(60, 24, 5)],
  }),
  lottery(61, {
    title: '无人中奖的一期',
    status: 5,
    days: -30,
    prize: helmet,
    entries: [mine(61, 2)],
  }),
  lottery(62, {
    title: '薄荷 150 找到新主人',
    status: 4,
    days: -12,
    prize: vehicle,
    entries: [mine(62, 1, 0, 1), ...others(62, 3)],
    address: home,
  }),
  lottery(63, {
    title: '赛道体验日门票已寄出',
    status: 4,
    days: -15,
    prize: ticket,
    entries: [mine(63, 1, 0, 1)],
    address: home,
    trace: 0,
  }),
  lottery(64, {
    title: '两张抽奖码同时中奖',
    status: 4,
    days: -25,
    prize: gloves,
    prizes: 2,
    entries: [mine(64, 4, 3, 2), ...others(64, 2, 1)],
    address: home,
    trace: 20,
  }),
  ...Array.from({ length: 11 }, (_, i) => {
    const id = 65 + i
    // `rider` is in the first two only: in 65 with no code at all, in 66 with one. Number 69 is
    // drawn but has no winning entry.
    const entries = [...(i < 2 ? [mine(id, i)] : []), ...others(id, 6, i === 4 ? 0 : 1)]
    const prize = [helmet, gloves, ticket][i % 3]
    return lottery(id, {
      title: `往期抽奖第 ${11 - i} 期`,
      status: 4,
      days: -40 - i * 7,
      prize,
      entries,
    })
  }),
]

/**
 * The fallback applies when `images` is empty, since the first element is then undefined.
 */
export const prizePicture = ({ images: [first = picture('g1')] }: Lottery) => first
