/*
 * Checks likes and favourites that are shared between screens. Each useLike or useFavor reads its
 * own record, and a confirmed change is spread to the others of the same type and id. A count
 * comes from the screen that sent the change, or moves by one if that screen knows none. Fetch is
 * stubbed and timers are faked, so a test decides when an answer arrives and lets it through with
 * settle.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { CallFailure } from '@/api/client'
import { changeMark } from '@/common/asking/marks'
import { useFavor } from '@/common/user_operate/favor'
import { useLike } from '@/common/user_operate/like'
import { emit } from '@/runtime'

const calls: string[] = []
let answer = async () => ({ code: 200 })

beforeEach(() => {
  // Changes are shared beyond a single test, and logging out makes the next one start as a new
  // rider.
  emit('logout')
  calls.length = 0
  answer = async () => ({ code: 200 })
  vi.useFakeTimers()
  vi.stubGlobal('fetch', async (url: string, { method }: RequestInit) => {
    calls.push(`${method} ${url}`)
    return new Response(JSON.stringify(await answer()))
  })
})

// What a rider taps right after an answer counts.
const settle = () => vi.advanceTimersByTimeAsync(20)
const circle = { articleId: 7, articleType: 'CIRCLE' }

test('a like shows on every screen with the count of the one that sent it', async () => {
  const card = useLike(() => ({ ...circle, likeCount: 3 }))
  const detail = useLike(() => ({ ...circle, likeCount: 5 }))
  // Another type, or the id as text instead of number, makes another item.
  const strangers = [
    useLike(() => ({ articleId: 7, articleType: 'REVIEW', likeCount: 1 })),
    useLike(() => ({ articleId: '7', articleType: 'CIRCLE', likeCount: 1 })),
  ]
  detail.like()
  // Nothing changes at the tap itself; only the confirmed answer does it.
  expect(card.isLike.value).toBe(false)
  await settle()
  expect(calls).toEqual(['POST /api/common/setLike?type=CIRCLE&linkId=7'])
  // The card takes the 5 of the sender plus 1, not its own 3 plus 1.
  expect([card.isLike.value, card.likeCount.value]).toEqual([true, 6])
  for (const { isLike, likeCount } of strangers)
    expect([isLike.value, likeCount.value]).toEqual([false, 1])

  // The same method takes the like back once the item is liked, whichever screen liked it.
  card.like()
  await settle()
  expect(calls[1]).toBe('DELETE /api/common/delLike?type=CIRCLE&linkId=7')
  expect([detail.isLike.value, detail.likeCount.value]).toEqual([false, 5])
})

test('one call at a time for one item, whichever screen is tapped', async () => {
  let confirm = () => {}
  // The answer is held back until confirm is called. That function is only set when fetch runs,
  // hence the settle before it.
  answer = () => new Promise((resolve) => (confirm = () => resolve({ code: 200 })))
  const [card, detail] = [useLike(() => circle), useLike(() => circle)]
  card.like()
  detail.like()
  await settle()
  card.like()
  confirm()
  await settle()
  // The taps of detail and the second one of card fall into the open call and are dropped, not
  // queued.
  expect(calls).toHaveLength(1)
  expect(card.likeCount.value).toBe(1)
})

test("a former rider's like that is confirmed late is no like of the next one", async () => {
  let confirm = () => {}
  answer = () => new Promise((resolve) => (confirm = () => resolve({ code: 200 })))
  const { like, isLike } = useLike(() => circle)
  like()
  await settle()
  // The rider changes while the call is still open, so its late answer belongs to nobody on show.
  emit('logout')
  emit('login')
  confirm()
  await settle()
  expect(isLike.value).toBe(false)
})

test('a refused like changes nothing, and a count never falls below 0', async () => {
  const { like, isLike, likeCount } = useLike(() => ({ ...circle, isLike: true, likeCount: 0 }))
  answer = async () => ({ code: 500 })
  like()
  await settle()
  expect([isLike.value, likeCount.value]).toEqual([true, 0])
  answer = async () => ({ code: 200 })
  like()
  // Taking back a like at 0 would give -1, so the count is held at 0.
  await settle()
  expect([isLike.value, likeCount.value]).toEqual([false, 0])
})

test('a tap without a connection leaves the last confirmed state', async () => {
  const { like, isLike } = useLike(() => ({ ...circle, isLike: true, likeCount: 5 }))
  // The item starts as liked, so this confirms that it is no longer.
  like()
  await settle()
  vi.stubGlobal('navigator', { onLine: false })
  // Offline means that nothing was sent, so the confirmed false still holds and the record, which
  // says true, isn't asked again.
  const offline = () => Promise.reject(new CallFailure('offline'))
  await changeMark('like', 'CIRCLE', 7, offline).catch(() => {})
  expect(isLike.value).toBe(false)
  vi.stubGlobal('navigator', undefined)
})

test('a newer record counts more than the change before it, an old one less', async () => {
  const first = useFavor(() => ({ ...circle, favorCount: 2 }))
  first.favor()
  await settle()
  // This record differs from the one before the change, so its 9 is taken as it is.
  const refreshed = useFavor(() => ({ ...circle, isFavor: true, favorCount: 9 }))
  expect(refreshed.favorCount.value).toBe(9)
  // It repeats what was known before the change, so it counts as old and shows 2 + 1.
  const drawnAgain = useFavor(() => ({ ...circle, isFavor: false, favorCount: 2 }))
  expect([drawnAgain.isFavor.value, drawnAgain.favorCount.value]).toEqual([true, 3])
})

test.each([true, false])(
  'after a lost answer a renewed record (%s) tells what is true',
  async (isThere) => {
    const record = ref(false)
    const { favor, isFavor } = useFavor(() => ({ ...circle, isFavor: record.value }))
    favor()
    await settle()
    const lost = async () => {
      throw new CallFailure('lost')
    }
    // The favourite was confirmed, but after a lost answer nobody knows whether the second change
    // took effect. The record then decides, even where it stays at false and contradicts the
    // confirmed state.
    await changeMark('favor', 'CIRCLE', 7, lost).catch(() => {})
    record.value = isThere
    expect(isFavor.value).toBe(isThere)
  },
)

test('a pop-up that knows no number changes that of the others by one', async () => {
  const toolbar = useFavor(() => ({ ...circle, favorCount: 12 }))
  // Without a count of its own, the pop-up can only move the 12 of the toolbar to 13 and back.
  const popup = useFavor(() => circle)
  popup.setFavor()
  await settle()
  expect([toolbar.isFavor.value, toolbar.favorCount.value]).toEqual([true, 13])
  popup.delFavor()
  await settle()
  expect([toolbar.isFavor.value, toolbar.favorCount.value]).toEqual([false, 12])
})

test('an item without kind or id is not sent', async () => {
  // Either gap, an id of 0 or an empty type, leaves nothing that a call could name.
  useLike(() => ({ articleId: 0, articleType: '' })).like()
  await settle()
  expect(calls).toEqual([])
})
