import type { Row } from './envelope'

export interface LotteryInfo {
  lotteryId: number
  title: string
  /** 1 not started, 2 open, 3 waiting for the draw, 4 drawn, 5 drawn without a winner. */
  lotteryStatus: number
}

/** Either the conditions still to meet or the code won by joining. */
export interface LotteryEntry {
  lotteryTaskList?: Row[]
  lotteryCode?: string
}
