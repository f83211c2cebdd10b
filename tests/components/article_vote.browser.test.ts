/*
 * Takes one vote through two failures, a double tap and a tap after the vote has been counted. The
 * server's answer is mocked, and so is `showToast`, because the notices can then be checked by
 * their text. The steps share one mounted component and depend on their order: the failures must
 * leave the vote open for the tap that succeeds.
 */
import { expect, test, vi } from 'vitest'
import { $openApi } from '@/api/open_api'
import ArticleVote from '@/components/article/article-vote.vue'
import { showToast } from '@/runtime'
import { setLogin } from '@/store'
import { mount } from './mount'

// Only `showToast` is replaced; the component and `mount` need the rest of the runtime as it is.
vi.mock(import('@/runtime'), async (original) => ({ ...(await original()), showToast: vi.fn() }))

const item = (voteItemId: number, itemCount: number) => ({
  voteItemId,
  itemText: '山里',
  itemCount,
})

test('a vote goes out once, and items of the same text are told apart', async () => {
  setLogin({ token: 'a' })
  const call = vi.spyOn($openApi.motorCircle, 'toArticleVote').mockResolvedValue({
    code: 200,
    message: '',
    data: { voteItemsCountList: [{ voteItemId: 12, voteItemCount: 3 }] },
  })
  const voteInfo = {
    voteId: 1,
    voteTitle: '去哪儿',
    voteItemList: [item(11, 1), item(12, 2)],
    voteCount: 3,
  }
  const { host } = await mount(ArticleVote, { voteInfo })
  const [first, second] = host.querySelectorAll('button')
  expect(host.textContent).toContain('3人参与')
  // The counts stay hidden until the rider has voted.
  expect(first!.textContent).not.toContain('1人')

  // A code of 0 gives the notice about the network, while a refusal shows the server's own
  // message.
  call.mockResolvedValueOnce({ code: 0, message: '', data: undefined as never })
  first!.click()
  await vi.waitFor(() => expect(showToast).toHaveBeenCalledWith('网络连接失败'))
  call.mockResolvedValueOnce({ code: 500, message: '投票已结束', data: undefined as never })
  first!.click()
  await vi.waitFor(() => expect(showToast).toHaveBeenCalledWith('投票已结束', undefined))
  // This forgets the two failed calls but keeps the default answer, so the count below starts at
  // zero.
  call.mockClear()

  // Both taps come before the answer, and one call may go out.
  second!.click()
  second!.click()
  await vi.waitFor(() => expect(host.textContent).toContain('已选择"山里"'))
  expect(call).toHaveBeenCalledExactlyOnceWith({ voteId: 1, voteItemId: 12 })
  // Taking out all but plain letters and digits leaves the counts. Item 12 has the 3 that the
  // server sent; item 11 isn't in the answer and keeps its 1. Both have the same text, so the id
  // decides.
  expect([first!.textContent, second!.textContent].map((text) => text!.replace(/\W/g, ''))).toEqual(
    ['1', '3'],
  )
  expect(second!.getAttribute('aria-pressed')).toBe('true')

  first!.click()
  expect(showToast).toHaveBeenCalledWith('您已参与过该投票')
  expect(call).toHaveBeenCalledOnce()
})
