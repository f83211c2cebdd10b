/*
 * Runs the prize draws: their pages, joining, help from friends, records, winners, the parcel and
 * the delivery address. Most routes pick the draw with find and the rider's part in it with
 * entryOf. An entry holds the rider's codes, his helpers and his winning codes, and a non-empty
 * won list is what makes a winner. Joining creates the entry, help from friends extends it, and
 * the address can be set only by a winner before the parcel has a trace.
 */
import { Call, gone, member, on, paged, refuse } from '../core'
import { type Lottery, prizePicture } from '../data/lotteries'
import { entryOf, invitation } from '../invitations'
import { author, dateText } from '../records'

const find = ({ world, query }: Call) =>
  // Without an id it is the current one.
  query.lotteryId
    ? (world.lotteries.find(({ id }) => id === Number(query.lotteryId)) ?? gone())
    : world.lotteries[0]

/**
 * A task counts as done when the set named by its mark holds the rider's id and the mark's name,
 * so nothing is stored in the draw itself.
 */
const tasksOf = ({ world, viewer }: Call, lottery: Lottery) =>
  lottery.tasks.map(({ title, button, path, mark: [kind, name] }) => ({
    taskTitle: title,
    taskButton: button,
    pathUrl: path,
    isFinish: world[kind].has(`${viewer?.openId} ${name}`),
  }))

const winnersOf = ({ entries }: Lottery) => entries.filter(({ won }) => won.length)

on('GET motorLottery/getLotteryDetail', (call) => {
  const { world, viewer } = call
  const lottery = find(call)
  // Undefined for a rider who hasn't joined; the fields below then fall back to false, an empty
  // list or no codes.
  const entry = entryOf(lottery, viewer)
  const people = (openIds: string[]) => openIds.map((openId) => author(world, openId)!)
  const { prize } = lottery
  // The member count adds strangers, a plain number without entries, to the real entries. The
  // winners shown come from real entries only.
  return {
    lotteryId: lottery.id,
    lotteryTitle: lottery.title,
    lotteryImageUrls: lottery.images,
    lotteryStatus: lottery.status,
    endTimeStamp: lottery.endsAt,
    joinLottery: !!entry,
    lotteryWin: !!entry?.won.length,
    memberCount: (lottery.strangers ?? 0) + lottery.entries.length,
    awardCount: lottery.prizes,
    awardInfo: {
      awardType: prize.type,
      modelId: prize.modelId,
      itemCode: prize.itemCode,
      awardName: prize.name,
      awardPrice: prize.price,
      awardImageUrl: prizePicture(lottery),
    },
    lotteryCodeList: entry?.codes,
    lotteryWinCodeList: lottery.entries.flatMap(({ won }) => won),
    winUserList: people(winnersOf(lottery).map(({ openId }) => openId)),
    inviteeList: people(entry?.helpers ?? []),
    lotteryTaskList: tasksOf(call, lottery),
    contextList: [
      { contextClass: 1, context: `本期奖品：${prize.name}，共 ${lottery.prizes} 份。` },
      { contextClass: 2, context: prizePicture(lottery) },
      { contextClass: 1, context: '奖品由 Quorvel 商城发出，中奖后请在七天内填写收货地址。' },
    ],
  }
})

on('GET motorLottery/joinLottery', (call) => {
  const { me } = call
  const lottery = find(call)
  // A draw is open only in status 2 and until its end time, whichever stops first.
  if (lottery.status !== 2 || lottery.endsAt < Date.now()) refuse('抽奖已结束')
  if (entryOf(lottery, me)) refuse('您已参与此次抽奖')
  const tasks = tasksOf(call, lottery)
  // Unfinished tasks are no refusal: the rider gets the list back and no entry is made, so he can
  // try again later.
  if (tasks.some(({ isFinish }) => !isFinish)) return { lotteryTaskList: tasks }
  // The number of entries is read before the new one is added. Draw 62 with three entries gives
  // 6200000 + 90000 + 3 = 6290003.
  const lotteryCode = String(lottery.id * 100_000 + 90_000 + lottery.entries.length)
  lottery.entries.push({ openId: me.openId, codes: [lotteryCode], helpers: [], won: [] })
  return { lotteryTaskList: [], lotteryCode }
})

on('GET motorLottery/addInviterLottery', ({ world, me, query }) => {
  const { lottery, openId } = invitation(world, query.shareCode) ?? refuse('口令已失效')
  const entry = entryOf(lottery, { openId })!
  // All refusals come before the first change, so a refused help leaves the entry as it was. A
  // rider can't help himself, helps the same entry once, and an entry takes at most 20 helpers.
  if (openId === me.openId) refuse('不能为自己助力')
  if (entry.helpers.includes(me.openId)) refuse('您已经为他助力过了')
  if (entry.helpers.length >= 20) refuse('助力人数已满')
  // Each help brings the owner of the invitation one more code, not the helper.
  entry.helpers.push(me.openId)
  entry.codes.push(
    String(lottery.id * 100_000 + 80_000 + lottery.entries.length + entry.codes.length),
  )
})

on('GET motorLottery/getLotteryRecords', ({ world, viewer, query }) => {
  // Any selection but ALL shows only draws that the rider has joined.
  const rows = world.lotteries.filter(
    (lottery) => query.select === 'ALL' || entryOf(lottery, viewer),
  )
  const dataList = paged(rows, query).map((lottery) => {
    const entry = entryOf(lottery, viewer)
    return {
      lotteryId: lottery.id,
      title: lottery.title,
      previewImageUrl: prizePicture(lottery),
      lotteryStatus: lottery.status,
      endTimeStr: dateText(lottery.endsAt),
      codeCount: entry?.codes.length ?? 0,
      lotteryWin: !!entry?.won.length,
      winnerList: winnersOf(lottery).map(({ openId }) => author(world, openId)),
      price: lottery.prize.price ?? 0,
    }
  })
  return { dataList }
})

on('GET motorLottery/getJoinLotteryUser', (call) => ({
  dataList: paged(find(call).entries, call.query).map(({ openId, won }) => ({
    ...author(call.world, openId),
    lotteryWin: won.length > 0,
  })),
}))

/**
 * Ends the request for anybody without a winning code, otherwise hands back the draw.
 */
const won = (call: Call) => {
  const lottery = find(call)
  if (!entryOf(lottery, call.me)?.won.length) refuse('您未中奖')
  return lottery
}

on(
  'GET motorLottery/getLotteryWinInfo',
  member((call) => {
    const lottery = find(call)
    const entry = entryOf(lottery, call.viewer)
    const { name, price } = lottery.prize
    // A member who didn't win gets an answer too, with lotteryWin false and no codes.
    return {
      awardInfo: {
        previewAwardImageUrl: prizePicture(lottery),
        awardName: name,
        awardPrice: price,
      },
      winTimeStr: dateText(lottery.endsAt),
      myWinCodeList: entry?.won ?? [],
      winUserAvatarList: winnersOf(lottery).map(
        ({ openId }) => author(call.world, openId)?.avatarUrl,
      ),
      lotteryWin: !!entry?.won.length,
      addressInfo: lottery.address,
    }
  }),
)

/** All that can become of a parcel, and something new. */
const states =
  'SIGN DELIVERING ARRIVE_CITY TRANSPORT ACCEPT WAIT_ACCEPT SEND_ON STA_INBOUND AGENT_SIGN STA_SIGN ' +
  'RETURN_SIGN FAILED REFUSE_SIGN DELIVER_ABNORMAL RETENTION ISSUE RETURN DAMAGE CANCEL_ORDER DRONE'

on('GET motorLottery/getWinLotteryExpressInfo', (call) => {
  const lottery = find(call)
  // The trace is the number of states to show. It stays undefined both for a rider who didn't win
  // and for a prize that has no parcel yet.
  const trace = entryOf(lottery, call.me)?.won.length ? lottery.trace : undefined
  // The server has no parcel for what wasn't sent, or an empty one.
  if (trace === undefined) return call.query.lotteryId === '62' ? {} : null
  // The newest state comes first, and each later row is 12 hours older. A trace of 3 shows SIGN,
  // DELIVERING and ARRIVE_CITY, at 12, 11.5 and 11 days after the end of the draw. A trace of 0
  // gives a parcel with an empty list.
  return {
    logisticsCompanyName: '云雀快递',
    mailNo: 'YQ7300120045',
    logisticsTraceDetailList: states
      .split(' ')
      .slice(0, trace)
      .map((logisticsStatus, i) => ({
        logisticsStatus,
        desc: i ? `【第 ${20 - i} 站】包裹已到达中转站` : '已由本人签收，感谢使用云雀快递',
        timeStr: dateText(lottery.endsAt + (24 - i) * 43_200_000),
      })),
  }
})

on('POST motorLottery/addLotteryAddress', (call) => {
  const { lotteryId, ...address } = call.body
  // The id comes in the body here, but find reads it from the query, so a new Call carries it
  // there together with the viewer. Without that the current draw would be taken.
  const lottery = won(new Call(call.world, { lotteryId }, undefined, call.viewer))
  // Even a trace of 0 locks the address.
  if (lottery.trace !== undefined) refuse('奖品已发出，无法修改地址')
  // Everything in the body except the draw's id is stored and replaces the earlier address as a
  // whole.
  lottery.address = address
})
