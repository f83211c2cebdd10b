import type { ArticleContext } from './content'
import type { LogisticsTraceDetail } from './order'
import type { Author } from './user'

/** One condition for taking part. */
export interface LotteryTask {
  taskTitle: string
  taskButton: string
  isFinish: boolean
  pathUrl: string
}

export interface LotteryInfo {
  lotteryId: number
  lotteryTitle: string
  lotteryImageUrls?: string[] | null
  /** 1 not started, 2 open, 3 waiting for the draw, 4 drawn, 5 drawn without a winner. */
  lotteryStatus: number
  /** ms */
  endTimeStamp: number
  joinLottery: boolean
  lotteryWin: boolean
  memberCount: number
  awardCount: number
  awardInfo?: {
    /** 1 a vehicle, 2 goods. */
    awardType: number
    modelId?: number
    itemCode?: string
    awardName: string
    awardPrice?: number
    awardImageUrl: string
  } | null
  lotteryCodeList?: string[] | null
  lotteryWinCodeList?: string[] | null
  winUserList?: Pick<Author, 'avatarUrl' | 'name'>[] | null
  /** Friends who helped. */
  inviteeList?: Pick<Author, 'openId' | 'avatarUrl' | 'name'>[] | null
  lotteryTaskList?: LotteryTask[] | null
  contextList?: ArticleContext[] | null
}

/** Either the conditions still to meet or the code won by joining. */
export interface LotteryEntry {
  lotteryTaskList?: LotteryTask[] | null
  lotteryCode?: string
}

/** A lottery in the history. */
export interface LotteryRecord {
  lotteryId: number
  title: string
  previewImageUrl: string
  lotteryStatus: number
  endTimeStr: string
  codeCount: number
  lotteryWin: boolean
  winnerList?: { avatarUrl: string }[] | null
  price: number
}

export type LotteryMember = Author & { lotteryWin?: boolean }

/** Where a prize goes. */
export interface PrizeAddress {
  recipientName: string
  phoneNumber: string
  province: string
  city: string
  district?: string
  address: string
  lotteryId?: number
}

export interface LotteryPrize {
  awardInfo?: { previewAwardImageUrl: string; awardName: string; awardPrice?: number }
  winTimeStr: string
  myWinCodeList?: string[]
  winUserAvatarList?: string[]
  lotteryWin: boolean
  addressInfo?: PrizeAddress | null
}

/** Without a number while nothing has been sent. */
export interface PrizeParcel {
  logisticsCompanyName?: string
  mailNo?: string
  logisticsTraceDetailList?: LogisticsTraceDetail[] | null
}
