import type { LotteryInfo } from '@/types/lottery'

/** The states of a lottery for one rider, with the text of the page's key. */
export const lotteryStates = {
  early: { key: '抽奖暂未开始', notice: '抽奖暂未开始' },
  open: { key: '立即参与' },
  joined: { key: '邀请微信好友助力' },
  closed: { key: '等待开奖', notice: '已参与此次抽奖' },
  won: { key: '已中奖（点击查看详情）' },
  lost: { key: '未中奖', notice: '很遗憾本次未中奖' },
  noWinner: { key: '未中奖', notice: '很遗憾本次未中奖' },
} as const
export type LotteryState = keyof typeof lotteryStates

type Known = Pick<LotteryInfo, 'lotteryStatus' | 'joinLottery' | 'lotteryWin'>

/** The server closes a lottery a little after its time is over. */
export function stateOf({ lotteryStatus, joinLottery, lotteryWin }: Known, isOver: boolean) {
  const whileOpen = joinLottery ? 'joined' : 'open'
  const states: Record<number, LotteryState> = {
    1: 'early',
    2: isOver ? 'closed' : whileOpen,
    3: 'closed',
    4: lotteryWin ? 'won' : 'lost',
    5: 'noWinner',
  }
  return states[lotteryStatus]
}

/** 10000, then 1.0001w */
export const memberText = (count: number) => (count > 10_000 ? `${count / 10_000}w` : count)

/** How many friends can help. */
export const helpersWanted = 20
