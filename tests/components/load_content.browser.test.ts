/*
 * Checks how an editor gets its content through `loadContent`, which takes the page and a function
 * that asks. After a refusal the promise stays open until the rider logs in, retries or turns
 * back. Content that is gone closes the page at once. The outcome shows in the value of the
 * promise and in `page.state.leaving`.
 */
import { expect, test, vi } from 'vitest'
import { loadContent } from '@/components/moto-pub/load_content'
import { emit } from '@/runtime'
import { mount } from './mount'

const refused = { code: 406, message: '', data: '' }
const text = { code: 200, message: '', data: '草稿' }

test.each([
  ['logs in', () => emit('login'), '草稿', false],
  ['tries again', (host: HTMLElement) => press(host, '重试'), '草稿', false],
  ['turns back', (host: HTMLElement) => press(host, '返回'), undefined, true],
])('an editor whose content was refused, and a rider who %s', async (_, act, loaded, leaves) => {
  const { host, page } = await mount({ render: () => null })
  // Only the first request is refused, so a second one brings the draft.
  const ask = vi.fn(async () => text).mockResolvedValueOnce(refused)
  const content = loadContent(page, ask)
  await expect.poll(() => host.textContent).toContain('内容加载失败')
  act(host)
  // Awaited only after `act`, since nothing else would settle the promise.
  expect(await content).toBe(loaded)
  expect(page.state.leaving).toBe(leaves)
  if (!leaves) await expect.poll(() => host.textContent).not.toContain('内容加载失败')
})

test('an editor whose content is gone closes, and says why', async () => {
  const { host, page } = await mount({ render: () => null })
  await loadContent(page, async () => ({ code: 404, message: '草稿已被删除', data: '' }))
  expect(page.state.leaving).toBe(true)
  await expect.poll(() => host.ownerDocument.body.textContent).toContain('草稿已被删除')
})

const press = (host: HTMLElement, key: string) =>
  [...host.querySelectorAll('button')].find((it) => it.textContent!.trim() === key)!.click()
