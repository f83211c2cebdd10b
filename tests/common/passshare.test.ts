import { beforeEach, expect, test, vi } from 'vitest'
import { getClipboard2Passshare, setClipboard2Passshare } from '@/common/passshare'
import { openPage } from '@/runtime'
import { feedback } from '@/runtime/feedback'
import { settings } from '@/settings'
import { init, store } from '@/store'

vi.mock('@/runtime/navigation', async (original) => ({
  ...(await original<object>()),
  openPage: vi.fn(async () => {}),
}))

let clipboard = ''
let asked: string[]
let answer: object

beforeEach(() => {
  clipboard = ''
  asked = []
  vi.clearAllMocks()
  init()
  vi.stubGlobal('navigator', {
    clipboard: {
      readText: async () => clipboard,
      writeText: async (text: string) => (clipboard = text),
    },
  })
  vi.stubGlobal('fetch', async (url: string) => {
    asked.push(url)
    return Response.json(answer)
  })
})

test('a listing is copied as a text with a short link', async () => {
  answer = { code: 200, data: 'Ab12Cd34Ef56' }
  await setClipboard2Passshare(7, '')
  const link = `https://${settings.shortLinkHost}/?k=Ab12Cd34Ef56`
  expect(clipboard).toBe(`【QuorvelAPP】${link} 二手车- 点击链接或复制到APP直接打开`)
  answer = { code: 500, message: '' }
  clipboard = 'mine'
  await setClipboard2Passshare(8, 'T')
  expect([clipboard, feedback.toast?.text]).toEqual(['mine', '复制失败'])
})

test.each([
  ['a k=short\nk=Ab12Cd34Ef56 k=zzzzzzzzzzzz', 200, 'Ab12Cd34Ef56', ''],
  ['k=Ab12Cd34Ef56', 402, 'Ab12Cd34Ef56', 'k=Ab12Cd34Ef56'],
  ['k=Ab12Cd34E\n56', 200, undefined, 'k=Ab12Cd34E\n56'],
])('%j, answered %s', async (text, code, passCode, left) => {
  clipboard = text
  answer = { code, data: code === 200 ? { articleId: 7, show: false } : null }
  await getClipboard2Passshare()
  expect(asked.map((url) => url.split('code=')[1])).toEqual(passCode ? [passCode] : [])
  expect(clipboard).toBe(left)
  const opens = passCode !== undefined && code === 200
  expect(openPage).toHaveBeenCalledTimes(Number(opens))
  expect(store.passshare.show).toBe(opens)
})
