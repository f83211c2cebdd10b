import type { ContentLink, SharedItem } from '@/types/content'
import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type { LotteryEntry, LotteryInfo } from '@/types/lottery'
import { get, post } from '../calls'

type Key = { lotteryId: Id }

/** Lotteries, and the codes with which riders share things. */
export const motorLottery = {
  getLotteryDetail: get<Key | void, LotteryInfo>('motorLottery/getLotteryDetail'),
  getLotteryHistory: get<PageQuery<{ select: string }>, Paged>('motorLottery/getLotteryRecords'),
  getJoinLotteryUser: get<PageQuery<Key>, Paged>('motorLottery/getJoinLotteryUser'),
  addInviterLottery: get<{ shareCode: string }>('motorLottery/addInviterLottery', 'optional'),
  joinLottery: get<Key, LotteryEntry>('motorLottery/joinLottery'),
  getPassshareCode: get<ContentLink, string>('motorShare/setPassshare'),
  getPassshareInfo: get<{ code: string }, SharedItem>('motorShare/getPassshareInfo'),
  getLotteryWinInfo: get<Key, Row>('motorLottery/getLotteryWinInfo'),
  addLotteryAddress: post<Key & Row>('motorLottery/addLotteryAddress', 'optional'),
  getWinLotteryExpressInfo: get<Key, Row | null>(
    'motorLottery/getWinLotteryExpressInfo',
    'optional',
  ),
}
