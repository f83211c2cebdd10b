/*
 * Mounts the cards and pages on which riders meet, and checks following, notices, replies and
 * profiles against spied server calls. A tap or a bus event sets a component going, and the
 * outcome is read from its buttons, the arguments of the calls, the store and the stack of routes.
 * The mocked lists are often computed at the time of the call, so that a change made by a tap
 * shows in the next page. Each test ends with the spies restored and a logout.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import CardComment from '@/components/moto-notify/card-comment.vue'
import CardFollow from '@/components/moto-notify/card-follow.vue'
import CardMyFollow from '@/components/moto-notify/card-my-follow.vue'
import { openNotifyLink } from '@/components/moto-notify/notice'
import MessageInteract from '@/pages/common/message/message-interact.vue'
import MessageSystem from '@/pages/common/message/message-system.vue'
import Detail from '@/pages/common/user/detail.vue'
import FollowList from '@/pages/common/user/follow-list.vue'
import { emit, stackRoutes, topPage } from '@/runtime'
import {
  refreshUserInfo,
  setInteractCount,
  setLogin,
  setLogout,
  setSysNotifyCount,
  store,
} from '@/store'
import type { UserInfo } from '@/types/user'
import { mount } from './mount'

afterEach(() => {
  vi.restoreAllMocks()
  emit('logout')
})

const ok = (data?: any): any => ({ code: 200, data, message: '' })
const refused: any = { code: 500, data: null, message: '' }
const lin = { openId: 'lin', name: '林间有风', avatarUrl: '' }
const notice = { author: lin, time: '刚刚', isRead: true }
const comment = {
  ...notice,
  interactType: 'COMMENT',
  articleId: 33005,
  articleType: 'CIRCLE',
  articleStatus: 1,
  commentId: 7,
  commentContent: '路过',
}
/**
 * Finds the first button containing the text, or undefined. '关注' is also part of '已关注', so the
 * shorter text finds a follow button in either state and the longer one tells the states apart.
 */
const key = (host: Element, text: string) =>
  [...host.querySelectorAll<HTMLElement>('button')].find((b) => b.textContent!.includes(text))
/**
 * Retries until the status element exists and holds the text, as it may come late.
 */
const toast = (text: string) =>
  vi.waitFor(() => expect(document.querySelector('[role=status]')?.textContent).toContain(text))

test('in the follow list only `isHeed` true means that the rider is followed no longer', async () => {
  const heed = vi.spyOn($api, 'userHeed').mockResolvedValue(ok())
  const { host: left } = await mount(CardMyFollow, {
    data: { ...notice, author: { ...lin, isHeed: true } },
  })
  key(left, '关注')!.click()
  await vi.waitFor(() => expect(key(left, '已关注')).toBeTruthy())
  expect(heed).toHaveBeenCalledWith({ openId: 'lin' })
  expect(stackRoutes()).toHaveLength(1)

  // Both cards show the same rider. The logout comes between them so that the tap on the first
  // does not decide what the second shows.
  emit('logout')
  // Without `isHeed` the rider still counts as followed, since this is the list of those he
  // follows.
  const { host: held } = await mount(CardMyFollow, { data: notice })
  expect(key(held, '已关注')).toBeTruthy()
})

test('a double tap follows once; what is tapped later takes it back', async () => {
  const calls: string[] = []
  for (const name of ['userHeed', 'userUnheed'] as const)
    vi.spyOn($api, name).mockImplementation(async () => (calls.push(name), ok()))
  const { host } = await mount(CardMyFollow, {
    data: { ...notice, author: { ...lin, isHeed: true } },
  })
  const follow = key(host, '关注')!
  const tap = async (ms: number, text: string) => {
    const click = new MouseEvent('click', { bubbles: true, detail: 1 })
    // An event's `timeStamp` is a getter without a setter, so an own property has to cover it.
    // That gives the taps exact times without any waiting.
    follow.dispatchEvent(Object.defineProperty(click, 'timeStamp', { value: ms }))
    await expect.poll(() => follow.textContent!.match(/已?关注/)![0]).toBe(text)
  }
  await tap(1000, '已关注')
  // 450 ms after the first tap, this one is taken as its double and does nothing.
  await tap(1450, '已关注')
  expect(calls).toEqual(['userHeed'])
  // Just 100 ms after the ignored tap but 550 ms after the one that counted, so the time runs from
  // the latter.
  await tap(1550, '关注')
  expect(calls).toEqual(['userHeed', 'userUnheed'])
})

test('nobody is missing below those whom the rider follows no longer', async () => {
  const followed = Array.from({ length: 12 }, (_, i) => ({
    ...notice,
    author: { ...lin, openId: `r${i}`, name: `骑士${i}` },
  }))
  vi.spyOn($api, 'userUnheed').mockImplementation(async ({ openId }) => {
    // The number in the id serves as the index, which holds while nobody before him has been
    // removed; this test removes r0 alone.
    followed.splice(Number(openId!.slice(1)), 1)
    return ok()
  })
  // With r0 gone, 骑士10 slips from the second page to the first. Going on with page 2 would bring
  // 骑士11 alone and leave 骑士10 out.
  vi.spyOn($openApi.user, 'getMyHeedList').mockImplementation(async ({ page }) =>
    ok({ dataList: followed.slice(page * 10 - 10, page * 10) }),
  )
  const { host } = await mount(FollowList)
  await expect.poll(() => key(host, '已关注')).toBeTruthy()
  key(host, '已关注')!.click()
  await expect.poll(() => followed).toHaveLength(11)
  // Rows further down load as the list is scrolled, so each row is brought into view in turn.
  for (const row of host.querySelectorAll('.notice')) row.scrollIntoView()
  await expect.poll(() => host.textContent).toContain('骑士11')
  expect(host.textContent).toContain('骑士10')
  // The rider no longer followed keeps his row, so a mistaken tap can be taken back.
  expect(host.textContent).toContain('骑士0')
})

test('a notice shows once though its time has changed; those whose riders are gone all stand', async () => {
  const times = ['9分钟前', '10分钟前', '10分钟前', '11分钟前']
  // Four rows make three notices. The two of lin differ in time alone and count as one; the two
  // without an author cannot be told to be the same, so both stay.
  const rows = [null, null, lin, lin].map((author, i) => ({
    ...notice,
    author,
    time: times[i],
    interactType: 'LIKE',
  }))
  vi.spyOn($openApi.user, 'getMyHeedList').mockResolvedValue(ok({ dataList: rows }))
  vi.spyOn($api, 'getInteractList').mockResolvedValue(ok({ dataList: rows }))
  for (const page of [FollowList, MessageInteract]) {
    const { host } = await mount(page)
    await expect.poll(() => host.textContent).toContain('林间有风')
    expect(host.querySelectorAll('.notice')).toHaveLength(3)
  }
})

test('a fan can be followed back where the server says that he is not followed', async () => {
  vi.spyOn($api, 'userHeed').mockResolvedValue(ok())
  const { host } = await mount(CardFollow, {
    data: { ...notice, author: { ...lin, isHeed: false } },
  })
  key(host, '回关')!.click()
  await vi.waitFor(() => expect(key(host, '回关')).toBeUndefined())
  // Here `isHeed` is missing rather than false, and the key to follow back is not offered on a
  // mere assumption.
  const { host: unknown } = await mount(CardFollow, { data: { ...notice, author: lin } })
  expect(key(unknown, '回关')).toBeUndefined()
})

test('the comment of a notice is liked and no longer liked; its content opens there', async () => {
  const like = vi.spyOn($api, 'likeComment').mockResolvedValue(ok())
  const { host } = await mount(CardComment, { data: comment })
  const heart = host.querySelector<HTMLElement>('[aria-label=点赞]')!
  for (const on of ['true', 'false']) {
    heart.click()
    await vi.waitFor(() => expect(heart.ariaPressed).toBe(on))
  }
  // The type sent is 1 to like and 0 to take it back.
  expect(like.mock.calls.map(([{ type }]) => type)).toEqual([1, 0])

  host.querySelector<HTMLElement>('.head')!.click()
  await vi.waitFor(() => expect(topPage()!.query).toMatchObject({ id: '33005', commentId: '7' }))
})

test('deleted content is not opened, its reader is', async () => {
  const { host } = await mount(CardComment, { data: { ...comment, articleStatus: 0 } })
  // Waiting for the toast before counting routes makes sure that the tap has been dealt with.
  host.querySelector<HTMLElement>('.head')!.click()
  await toast('内容不存在或被删除')
  expect(stackRoutes()).toHaveLength(1)
  host.querySelector('img')!.click()
  await vi.waitFor(() => expect(topPage()!.query.id).toBe('lin'))
})

// The columns after the page are the answers to the list and to the reading, then the two counts
// expected. The interact count falls to 0 when both calls succeed. The system count falls as soon
// as its list has come, even if the reading is refused. A page leaves the other's count alone.
test.each([
  [MessageInteract, refused, ok(), 5, 9],
  [MessageInteract, ok({ dataList: [comment] }), refused, 5, 9],
  [MessageInteract, ok({ dataList: [comment] }), ok(), 0, 9],
  [MessageSystem, refused, ok(), 5, 9],
  [MessageSystem, ok({ dataList: [] }), refused, 5, 0],
])('notices count as read once they were shown (%#)', async (page, list, read, interact, sys) => {
  setInteractCount(5)
  setSysNotifyCount(9)
  // Both lists get the same answer, since the test does not know which of them the mounted page
  // asks for.
  const lists = [
    vi.spyOn($api, 'getInteractList').mockResolvedValue(list),
    vi.spyOn($openApi.motorCommon, 'getSysNotifyList').mockResolvedValue(list),
  ]
  vi.spyOn($api, 'readInteract').mockResolvedValue(read)
  vi.spyOn($openApi.motorCommon, 'readSysNotify').mockResolvedValue(read)
  await mount(page)
  await vi.waitFor(() => expect(lists.some((ask) => ask.mock.calls.length)).toBe(true))
  // The unchanged counts would pass at once, so a count cleared by mistake gets time to show.
  await new Promise((done) => setTimeout(done, 50))
  await expect
    .poll(() => store.unReadMessage)
    .toMatchObject({ interactCount: interact, sysNotifyCount: sys })
})

test('a reply goes to the comment of its notice', async () => {
  setLogin({ userInfo: { openId: 'rider' } as UserInfo, token: 't' })
  vi.spyOn($api, 'getInteractList').mockResolvedValue(ok({ dataList: [comment] }))
  vi.spyOn($api, 'readInteract').mockResolvedValue(ok())
  vi.spyOn($api, 'getCommentList').mockResolvedValue(ok({ commentList: [] }))
  vi.spyOn($api, 'getCommentReplyList').mockResolvedValue(ok({ replyCommentList: [] }))
  // The first attempt is refused and those after it succeed.
  const send = vi.spyOn($api, 'sendComment').mockResolvedValueOnce(refused)
  send.mockResolvedValue(ok({ commentId: 8 }))
  const { host } = await mount(MessageInteract)
  // While the button is missing the click throws, and `waitFor` tries again until the list has
  // loaded.
  await vi.waitFor(() => key(host, '回复评论')!.click())
  const field = await vi.waitUntil(() => document.querySelector('textarea'))
  field.value = '谢谢'
  // A value set by script fires no event, so the field has to be told.
  field.dispatchEvent(new Event('input'))
  await vi.waitFor(() => key(document.body, '发送')!.click())
  await toast('回复失败')
  // The text outlives the refusal, so the second tap sends it without typing.
  expect(field.value).toBe('谢谢')
  key(document.body, '发送')!.click()
  await toast('回复成功')
  // The second attempt must still carry everything from the notice: the article 33005 with its
  // type, the comment 7 and its author.
  expect(send.mock.calls[1]![0]).toMatchObject({
    content: '谢谢',
    linkId: 33005,
    type: 'CIRCLE',
    replyCommentId: 7,
    toUserOpenId: 'lin',
  })
  setLogout()
})

// With `pathType` 2 the link decides, and an empty one does not fall back to the article. With 1
// the article decides and needs both its id and its type. Whatever leads nowhere in the app leaves
// the stack as it was.
test.each([
  [{ pathType: 2, linkUrl: '/pages/common/feedback?a=1' }, 'pages/common/feedback'],
  [{ pathType: 2, linkUrl: '', articleId: 1, articleType: 'CIRCLE' }, undefined],
  [{ pathType: 2, linkUrl: 'https://example.com/' }, undefined],
  [{ pathType: 1, articleId: 1 }, undefined],
  [{ pathType: 1, articleId: 1, articleType: 'REVIEW' }, 'pages/article-detail/review'],
])('the link %j of a notice opens %s', async (link, route) => {
  // An empty page gives the stack its one route, against which a link that opens nothing is
  // measured.
  await mount({ render: () => null })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  openNotifyLink({ title: '', content: '', time: '', ...link })
  if (route) await vi.waitFor(() => expect(topPage()!.route).toBe(route))
  else expect(stackRoutes()).toHaveLength(1)
})

const profile = { openId: 'lin', nickName: '林间有风', remark: '', isHeed: true }

// Tabs come from the keys that the profile can show. MOTOR_TEAM and an unknown key add none, and
// with no tab left the page says that nothing was published.
test.each([
  [
    ['CIRCLE', 'MOTOR_TEAM', 'ARTICLE'],
    ['动态', '文章'],
  ],
  [['MOTOR_TEAM'], []],
  [['SOMETHING'], []],
])('a rider who has published %j has the tabs %j', async (keys, names) => {
  vi.spyOn($api, 'getSomeUserInfo').mockResolvedValue(ok(profile))
  vi.spyOn($api, 'getUserRelease').mockResolvedValue(ok({ keys, releaseList: [] }))
  const { host } = await mount(Detail, {}, { id: 'lin' })
  await vi.waitFor(() =>
    expect([...host.querySelectorAll('[role=tab]')].map((t) => t.textContent!.trim())).toEqual(
      names,
    ),
  )
  if (!names.length)
    await vi.waitFor(() => expect(host.textContent).toContain('他还没有发布内容哦'))
})

test('only on his own profile a rider edits it and opens the lists behind its numbers', async () => {
  const ask = vi.spyOn($api, 'getSomeUserInfo')
  ask.mockResolvedValue(ok({ ...profile, fansCount: 3 }))
  vi.spyOn($api, 'getUserRelease').mockResolvedValue(ok({ keys: [] }))
  const { host } = await mount(Detail, {}, { id: 'lin' })
  await vi.waitFor(() => expect(key(host, '私信')).toBeTruthy())
  // `key` looks among buttons alone: on the profile of someone else the number of fans is no
  // button.
  expect([key(host, '编辑资料'), key(host, '粉丝')]).toEqual([undefined, undefined])

  // The page is already open, so it has to notice the login and turn into the rider's own profile.
  setLogin({ userInfo: { openId: 'lin' } as UserInfo, token: 't' })
  await vi.waitFor(() => expect(key(host, '编辑资料')).toBeTruthy())
  expect(key(host, '私信')).toBeUndefined()
  key(host, '粉丝')!.click()
  await vi.waitFor(() => expect(topPage()!.route).toBe('pages/common/user/fans-list'))

  ask.mockResolvedValue(ok({ ...profile, remark: '换了一句' }))
  // The new remark is not in what is passed here, so it can reach the page only by a fresh
  // request.
  refreshUserInfo({ openId: 'lin' } as UserInfo)
  await vi.waitFor(() => expect(host.textContent).toContain('换了一句'))
  setLogout()
})

test.each([404, 402, 500])(
  'a profile answered with %i gives way, so that back leaves it',
  async (code) => {
    vi.spyOn($api, 'getSomeUserInfo').mockResolvedValue({ ...refused, code })
    const { page } = await mount(Detail, {}, { id: 'lin' })
    await vi.waitFor(() => expect(topPage()!.route).toBe('pages/common/no-data'))
    // The profile is on its way out of the stack instead of lying beneath the new page.
    expect(page.state.leaving).toBe(true)
  },
)

test('a profile that asks for a login is there after it', async () => {
  const ask = vi.spyOn($api, 'getSomeUserInfo').mockResolvedValue({ ...refused, code: 406 })
  const { host } = await mount(Detail, {}, { id: 'lin' })
  await vi.waitFor(() => expect(ask).toHaveBeenCalled())
  // The answer has to change before the login is announced, because that event makes the page ask
  // again.
  ask.mockResolvedValue(ok(profile))
  vi.spyOn($api, 'getUserRelease').mockResolvedValue(ok({ keys: [] }))
  emit('login')
  await vi.waitFor(() => expect(host.textContent).toContain('私信'))
})
