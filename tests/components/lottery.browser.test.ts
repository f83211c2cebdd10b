/*
 * Mounts the lottery components and pages and checks what a rider or guest sees and what is sent.
 * Answers come from spies on the methods of `motorLottery`, which are set before mounting so that
 * the first request already meets them. Giving a spy another answer later plays a change on the
 * server or a lost connection. Logging in and out goes through the store, which outlives a single
 * test, so tests that need a rider log him in themselves.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import { reloadLost } from '@/common/asking/second_chance'
import LotteryCodes from '@/components/moto-lottery/lottery-codes.vue'
import LotteryFriends from '@/components/moto-lottery/lottery-friends.vue'
import AddressEdit from '@/pages/moto-lottery/address-edit.vue'
import LotteryDetail from '@/pages/article-detail/lottery-detail.vue'
import LotteryWinDetail from '@/pages/moto-lottery/lottery-win-detail.vue'
import { goBack, topPage } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { setLogin, setLogout } from '@/store'
import { mount } from './mount'

/**
 * The spies replace methods on this shared object, so code that calls them through the same object
 * gets the test's answers.
 */
const { motorLottery } = $openApi
afterEach(() => void vi.restoreAllMocks())
const ok = (data: unknown) => ({ code: 200, message: '', data }) as any
/**
 * Codes count up from 100, so `100` is always the first and can serve as the winning one.
 */
const codes = (count: number) => Array.from({ length: count }, (_, i) => `${100 + i}`)
const button = (host: HTMLElement, text: string) =>
  [...host.querySelectorAll('button')].find((key) => key.textContent!.includes(text))
/**
 * The token doubles as the open id, so another token means another rider.
 */
const logIn = (token: string) =>
  setLogin({ userInfo: { openId: token, nickName: '周' } as any, token })

test.each([
  ['six codes', 6, 'joined', 6, undefined, 0],
  ['seven codes', 7, 'joined', 6, '查看更多', 0],
  ['two codes while waiting', 2, 'closed', 2, undefined, 0],
  ['two codes after the draw, one of which won', 2, 'won', 2, undefined, 1],
])('%s', async (_, count, state, shown, key, lost) => {
  logIn('a')
  const info = { lotteryCodeList: codes(count), lotteryWinCodeList: state === 'won' ? ['100'] : [] }
  // 90,061 seconds are 86,400 + 3,600 + 60 + 1: one day, one hour, one minute and a second that
  // the text leaves out.
  const { host } = await mount(LotteryCodes, { info, state, left: 90_061, date: '05月01日' })
  const own = () => [...host.querySelectorAll('ul')].at(-1)!.children
  expect(own()).toHaveLength(shown)
  expect(host.querySelectorAll('.lost')).toHaveLength(lost)
  if (state === 'joined') expect(host.textContent).toContain('距离05月01日开奖还剩1天1时1分')
  // Cases without a key end here, after checking that there is no button to unfold the codes.
  if (!key) return expect(button(host, '查看')).toBeUndefined()
  button(host, key)!.click()
  await expect.poll(() => own().length).toBe(count)
  expect(button(host, '收起')).toBeDefined()
})

test.each([
  [0, 20],
  [20, 0],
])('%s friends leave %s places', async (count, empty) => {
  const friends = codes(count).map((openId) => ({ openId, name: openId, avatarUrl: '' }))
  const { host } = await mount(LotteryFriends, { friends })
  // `match` gives null when nothing is found, hence the empty array for the full group.
  expect(host.textContent!.match(/待邀请/g) ?? []).toHaveLength(empty)
  expect(host.querySelector('.invite') !== null).toBe(empty > 0)
})

const open = { lotteryId: 7, lotteryTitle: '头盔', lotteryStatus: 2, memberCount: 3 }
/**
 * Ends a day from now, so the lottery is still running whenever the tests are run.
 */
const lottery = { ...open, endTimeStamp: Date.now() + 86_400_000, joinLottery: false }
const task = { taskTitle: '收藏', taskButton: '去收藏', isFinish: false, pathUrl: '' }

test.each([
  ['one task', { lotteryTaskList: [task] }, '完成任务后免费抽奖', '立即参与'],
  ['two tasks', { lotteryTaskList: [task, task] }, '完成以下任务即可抽奖', '立即参与'],
  ['a code', { lotteryTaskList: [], lotteryCode: '555' }, '555', '邀请微信好友助力'],
])('a try to take part that is answered with %s', async (_, answer, text, key) => {
  logIn('a')
  vi.spyOn(motorLottery, 'getLotteryDetail').mockResolvedValue(ok(lottery))
  vi.spyOn(motorLottery, 'getPassshareCode').mockResolvedValue(ok('Ab12Cd34'))
  const join = vi.spyOn(motorLottery, 'joinLottery').mockResolvedValue(ok(answer))
  const { host } = await mount(LotteryDetail)
  await expect.poll(() => host.textContent).toContain('头盔')
  const foot = host.querySelector<HTMLElement>('footer button')!
  foot.click()
  // The second click comes before the first answer can arrive. It must not send another request,
  // as the exact count below demands.
  foot.click()
  await expect.poll(() => host.textContent).toContain(text)
  // The same button is read again: it stays an offer to join while tasks are open, and turns into
  // an invitation once a code has come.
  expect(foot.textContent).toContain(key)
  expect(join).toHaveBeenCalledExactlyOnceWith({ lotteryId: 7 })
})

test('a rider who takes part already is told so, and may invite friends', async () => {
  logIn('a')
  const ask = vi.spyOn(motorLottery, 'getLotteryDetail').mockResolvedValueOnce(ok(lottery))
  // The first answer says he has not joined, later ones that he has, as when he joined on another
  // device. The refused attempt must therefore end at the invitation, not at an error.
  ask.mockResolvedValue(ok({ ...lottery, joinLottery: true }))
  vi.spyOn(motorLottery, 'getPassshareCode').mockResolvedValue(ok('Ab12Cd34'))
  vi.spyOn(motorLottery, 'joinLottery').mockResolvedValue({ ...ok(null), code: 402 })
  const { host } = await mount(LotteryDetail)
  await expect.poll(() => host.textContent).toContain('头盔')
  const foot = host.querySelector<HTMLElement>('footer button')!
  foot.click()
  await expect.poll(() => foot.textContent).toContain('邀请微信好友助力')
})

test('the moment of a draw may come as text, and a prize without its record', async () => {
  logIn('a')
  // Months count from 0, so 4 is May, in local time. The text has to become a number first,
  // because a date made from a bare string of milliseconds is invalid.
  const endTimeStamp = String(new Date(2031, 4, 1, 20).getTime())
  vi.spyOn(motorLottery, 'getLotteryDetail').mockResolvedValue(ok({ ...lottery, endTimeStamp }))
  const detail = await mount(LotteryDetail)
  await expect.poll(() => detail.host.textContent).toContain('距离05月01日开奖还剩')

  vi.spyOn(motorLottery, 'getLotteryWinInfo').mockResolvedValue(ok({ winTimeStr: '昨天 20:00' }))
  // The parcel's record is null here, and the page still has to show the time of the win.
  vi.spyOn(motorLottery, 'getWinLotteryExpressInfo').mockResolvedValue(ok(null))
  const prize = await mount(LotteryWinDetail, {}, { lotteryId: '7' })
  await expect.poll(() => prize.host.textContent).toContain('昨天 20:00')
})

test('a guest sees nothing of what the rider before him has won', async () => {
  logIn('a')
  const won = { ...lottery, lotteryStatus: 4, lotteryWin: true }
  const ask = vi.spyOn(motorLottery, 'getLotteryDetail').mockResolvedValue(ok(won))
  const { host } = await mount(LotteryDetail)
  await expect.poll(() => host.textContent).toContain('领取奖品')
  // Set before the logout, so no new answer can overwrite the prize. The page has to drop it by
  // itself.
  ask.mockRejectedValue(new CallFailure('lost'))
  setLogout()
  await expect.poll(() => host.textContent).not.toMatch(/领取奖品|已中奖/)
})

test('an invitation goes out with the code of the rider who is logged in, or not at all', async () => {
  logIn('a')
  vi.spyOn(motorLottery, 'getLotteryDetail').mockResolvedValue(
    ok({ ...lottery, joinLottery: true }),
  )
  const ask = vi.spyOn(motorLottery, 'getPassshareCode').mockResolvedValue(ok('Aaaa1111'))
  // Replaces the real clipboard and records the text that would have been copied.
  const copied = vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue()
  const { host } = await mount(LotteryDetail)
  const copy = async () => {
    await expect.poll(() => button(host, '复制口令')).toBeDefined()
    button(host, '复制口令')!.click()
  }
  await copy()
  await expect
    .poll(() => copied.mock.lastCall?.[0])
    .toContain('周邀请您助力 Quorvel暗号 #Aaaa1111#')

  // Set before the change of rider, so that the request for rider b fails. The code held for rider
  // a must not be used in its place.
  ask.mockResolvedValue({ code: 500, message: '', data: '' } as any)
  setLogout()
  logIn('b')
  await copy()
  await expect.poll(() => feedback.toast?.text).toBe('获取口令失败，请稍后再试')
  expect(copied).toHaveBeenCalledOnce()
})

test("a friend's invitation opens as soon as there is a line", async () => {
  vi.spyOn(motorLottery, 'getLotteryDetail').mockResolvedValue(ok(lottery))
  const ask = vi
    .spyOn(motorLottery, 'getPassshareInfo')
    .mockRejectedValueOnce(new CallFailure('lost'))
  await mount(LotteryDetail, {}, { id: '7', shareCode: 'Ab12Cd34' })
  // Waits until the first request has failed, so that `reloadLost` has something to repeat.
  await expect.poll(() => ask.mock.settledResults[0]?.type).toBe('rejected')
  ask.mockResolvedValue(ok({ nickName: '林间有风' }))
  // `reloadLost` runs on each try, yet only two requests may be counted: once the invitation has
  // come, nothing is left to repeat.
  await expect.poll(() => (reloadLost(), topPage()?.route)).toBe('pages/common/popup-lottery-help')
  expect(ask).toHaveBeenCalledTimes(2)
  // Closes the popup, which would otherwise remain the top page for the next test.
  await goBack()
})

test('the address of a prize is complete before it is sent', async () => {
  const store = vi.spyOn(motorLottery, 'addLotteryAddress').mockResolvedValue(ok(null))
  const before = { recipientName: '', phoneNumber: '', province: '浙江省', city: '杭州市' }
  const { host } = await mount(
    AddressEdit,
    {},
    { lotteryId: '7', addressInfo: JSON.stringify(before) },
  )
  expect(host.querySelector('.fields b')!.textContent).toBe('浙江省 杭州市')
  const fields = host.querySelectorAll<HTMLInputElement>('input, textarea')
  const save = async (notice: string) => {
    button(host, '保存地址')!.click()
    await expect.poll(() => feedback.toast?.text).toBe(notice)
  }
  // Setting `value` from a script fires no event, so the form learns of the text only through the
  // input event sent by hand.
  const write = (place: number, text: string) => {
    fields[place]!.value = text
    fields[place]!.dispatchEvent(new Event('input'))
  }
  await save('请填写联系人')
  write(0, '林一')
  // Ten digits, one too few; the number written next has eleven and passes.
  write(1, '1380000001')
  await save('请输入正确的手机号码')
  write(1, '13800000010')
  await save('请填写详细收货地址')
  write(2, '山前路 8 号')
  // Checked before the last save, so it covers the three attempts that were turned back.
  expect(store).not.toHaveBeenCalled()
  await save('保存地址成功')
  // The id came as text with the page's parameters and goes out as a number. The district, which
  // the given address lacks, is sent as empty text.
  expect(store).toHaveBeenCalledExactlyOnceWith({
    recipientName: '林一',
    phoneNumber: '13800000010',
    address: '山前路 8 号',
    province: '浙江省',
    city: '杭州市',
    district: '',
    lotteryId: 7,
  })
})

test('a prize shows where its parcel is, and its address stays once it was sent', async () => {
  const awardInfo = { previewAwardImageUrl: '/a.jpg', awardName: '头盔' }
  const addressInfo = { province: '浙江省', city: '杭州市', address: '西湖路1号' }
  vi.spyOn(motorLottery, 'getLotteryWinInfo').mockResolvedValue(
    ok({ awardInfo, addressInfo, lotteryWin: true, myWinCodeList: ['100'], winTimeStr: '' }),
  )
  const entry = (logisticsStatus: string) => ({ logisticsStatus, timeStr: '', desc: '' })
  // The latest state comes first. Folded, the page shows only this entry; unfolded, it shows both
  // in the same order.
  const logisticsTraceDetailList = [entry('DELIVERING'), entry('ACCEPT')]
  vi.spyOn(motorLottery, 'getWinLotteryExpressInfo').mockResolvedValue(
    ok({ mailNo: 'SF1', logisticsTraceDetailList }),
  )
  const { host } = await mount(LotteryWinDetail, {}, { lotteryId: '7' })
  const states = () => [...host.querySelectorAll('ol b')].map(({ textContent }) => textContent)
  await expect.poll(states).toEqual(['派送中'])
  button(host, '查看更多物流信息')!.click()
  await expect.poll(states).toEqual(['派送中', '已揽收'])
  // With a parcel on its way, a press on the address brings a notice instead of the form. The
  // toast is read at once, so it has to be set during the click.
  button(host, '西湖路1号')!.click()
  expect(feedback.toast?.text).toBe('奖品已发出，无法修改地址')
})
