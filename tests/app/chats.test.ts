import { readFile } from 'node:fs/promises'
import { expect, inject, test } from 'vitest'
import { issueToken } from '../../server/token.ts'
import { front, hold, logIn, openRoute, phone } from './phone'

const chatWith = (openId: string) => `pages/common/chat/single-chat?conversationId=C2C${openId}`

/** A picture with its place in it, as cameras write it. */
async function photoTakenAt(place: string) {
  const jpeg = await readFile('server/media/scene-03.jpg')
  const note = Buffer.from(
    `\xff\xe1\0${String.fromCharCode(place.length + 8)}Exif\0\0${place}`,
    'latin1',
  )
  const buffer = Buffer.concat([jpeg.subarray(0, 2), note, jpeg.subarray(2)])
  return { name: 'IMG_1.jpg', mimeType: 'image/jpeg', buffer }
}

test('two riders write to each other; one mutes a group and logs out', async () => {
  const page = await phone()
  const other = await phone()
  await other.context().addCookies(await page.context().cookies())
  await logIn(page)
  await logIn(other, '13800000004')

  // The other rider writes first; the message centre and the my tab count it.
  await openRoute(page, 'pages/common/message/message-center')
  await openRoute(other, chatWith('rider'))
  const write = async (who: typeof page, text: string) => {
    const field = front(who).getByPlaceholder('请输入内容')
    await field.fill(text)
    // A tap on the key beside it would leave no time to tap what takes the key's place.
    await field.press('Enter')
  }
  // The first words between two people come with a warning, for the one who writes.
  await front(other).getByText('沟通过程中请文明用语').waitFor()
  await write(other, '周末骑车吗？')
  const row = front(page).getByRole('button', { name: '周末骑士小唐' })
  await expect.poll(() => row.innerText()).toMatch(/周末骑车吗？\s*1$/)
  await front(other).getByText('未读').waitFor()

  await row.click()
  await front(page).getByText('周末骑车吗？').waitFor()
  expect(await front(page).getByText('沟通过程中请文明用语').count()).toBe(0)
  await front(other).getByText('已读').waitFor()

  // Below another page of the chat nothing counts as read.
  await openRoute(page, 'pages/common/report?articleId=1')
  await write(other, '还在吗？')
  await front(other).getByText('未读').waitFor()
  await page.goBack()
  await front(page).getByText('还在吗？').waitFor()
  await expect.poll(() => front(other).getByText('已读').count()).toBe(2)
  await write(page, '在，走！')
  await front(other).getByText('在，走！').waitFor()

  // What came while he used other phones is there when he touches this one again.
  for (const window of ['second', 'third']) {
    const headers = { token: issueToken('rider') }
    await page.request.post(`${inject('app')}/api/im/login`, {
      headers,
      data: { userID: 'rider', window },
    })
  }
  await write(other, '出发了吗？')
  const scroller = front(page).locator('.scroller')
  await expect
    .poll(async () => {
      await scroller.tap()
      return scroller.innerText()
    })
    .toContain('出发了吗？')

  // The next picture needn't wait for the first one.
  const release = await hold(page, 'common/imageUpload')
  await front(page).getByRole('button', { name: '更多功能' }).click()
  for (const count of [1, 2]) {
    const chooser = page.waitForEvent('filechooser')
    await front(page).getByText('相册').click()
    await (await chooser).setFiles(await photoTakenAt('30.2724,120.1453'))
    await expect.poll(() => front(page).locator('.message img.picture').count()).toBe(count)
  }
  release()
  const picture = front(other).locator('.message img.picture').last()
  await expect
    .poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth))
    .toBeGreaterThan(100)
  const address = await picture.evaluate((image: HTMLImageElement) => image.src)
  expect((await (await other.request.get(address)).body()).includes('30.2724')).toBe(false)

  // A group that is muted no longer counts.
  const total = () => page.evaluate<number>('quorvelDev.badge()')
  const before = await total()
  await openRoute(page, 'pages/common/chat/group-chat?conversationID=GROUP@TGS%232J4SZ')
  await front(page).getByRole('button', { name: '更多', exact: true }).click()
  await front(page).getByRole('switch').click()
  await expect.poll(() => front(page).getByRole('switch').getAttribute('aria-checked')).toBe('true')
  await expect.poll(total).toBe(before - 1)

  // Whoever logs in next finds nothing of it.
  await page.goBack()
  await page.evaluate('quorvelDev.logIn("13800000002")')
  await openRoute(page, 'pages/common/message/message-center')
  await front(page).getByText('暂无消息').waitFor()
})

test('what was typed or on its way in a chat is there after the end of the app, for that rider alone', async () => {
  const page = await phone()
  await logIn(page)
  const field = front(page).getByPlaceholder('请输入内容')
  await openRoute(page, chatWith('weekend'))
  await page.route('**/api/im/sendMessage', () => {})
  const textSent = page.waitForRequest('**/api/im/sendMessage')
  await field.fill('到哪了')
  await field.press('Enter')
  await textSent
  const chooser = page.waitForEvent('filechooser')
  await front(page).getByRole('button', { name: '更多功能' }).click()
  await front(page).getByText('相册').click()
  await (await chooser).setFiles('server/media/scene-03.jpg')
  const unsent = () => page.evaluate((): string => localStorage['quorvel.unsentMessages'])
  await expect.poll(unsent).toContain('"path"')
  // Of a photo that was still being compressed nothing is left to send.
  await page.evaluate(() => (window.createImageBitmap = () => new Promise<never>(() => {})))
  const nextChooser = page.waitForEvent('filechooser')
  await front(page).getByText('相册').click()
  await (await nextChooser).setFiles('server/media/scene-04.jpg')
  await expect.poll(() => front(page).locator('.message img.picture').count()).toBe(2)
  await field.fill('明早七点在')
  await page.reload()
  await expect.poll(() => field.inputValue()).toBe('明早七点在')

  await page.unroute('**/api/im/sendMessage')
  const again = front(page).getByRole('button', { name: '点击重发' })
  await expect.poll(() => again.count()).toBe(2)
  await again.first().click()
  await expect.poll(() => again.count()).toBe(1)
  await again.click()
  await expect.poll(() => again.count()).toBe(0)
  const picture = front(page).locator('.message img.picture').last()
  await expect.poll(() => picture.getAttribute('src')).toMatch(/^[/]/)
  expect(await front(page).getByText('到哪了').count()).toBe(1)

  await logIn(page, '13800000002')
  await openRoute(page, chatWith('weekend'))
  await expect.poll(() => field.inputValue()).toBe('')
})
