/*
 * Covers a lottery from its detail page through joining to the prize, the delivery address and the
 * parcel, with lotteryId as the thread between most steps. Share codes form a pair beside it:
 * getPassshareCode turns a content link into a string, and getPassshareInfo takes a code and
 * answers the shared item.
 */
import type { ContentLink, SharedItem } from '@/types/content'
import type { Id, Paged, PageQuery } from '@/types/envelope'
import type {
  LotteryEntry,
  LotteryInfo,
  LotteryMember,
  LotteryPrize,
  LotteryRecord,
  PrizeAddress,
  PrizeParcel,
} from '@/types/lottery'
import { get, needsData, post, rows } from '../calls'

/**
 * getLotteryDetail accepts Key or nothing, so it can be called without an argument. The other
 * calls that use this type need the id.
 */
type Key = { lotteryId: Id }
type Members = Paged<LotteryMember>

/** Lotteries, and the codes with which riders share things. */
export const motorLottery = {
  getLotteryDetail: get<Key | void, LotteryInfo>('motorLottery/getLotteryDetail'),
  getLotteryHistory: get<PageQuery<{ select: string }>, Paged<LotteryRecord>>(
    'motorLottery/getLotteryRecords',
    rows,
  ),
  getJoinLotteryUser: get<PageQuery<Key>, Members>('motorLottery/getJoinLotteryUser', rows),
  addInviterLottery: get<{ shareCode: string }>('motorLottery/addInviterLottery', null),
  joinLottery: get<Key, LotteryEntry>('motorLottery/joinLottery', needsData),
  getPassshareCode: get<ContentLink, string>('motorShare/setPassshare'),
  getPassshareInfo: get<{ code: string }, SharedItem>('motorShare/getPassshareInfo'),
  getLotteryWinInfo: get<Key, LotteryPrize>('motorLottery/getLotteryWinInfo'),
  addLotteryAddress: post<PrizeAddress>('motorLottery/addLotteryAddress', null),
  getWinLotteryExpressInfo: get<Key, PrizeParcel | null>(
    'motorLottery/getWinLotteryExpressInfo',
    null,
  ),
}
