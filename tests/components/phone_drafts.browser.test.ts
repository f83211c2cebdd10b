import { expect, test, vi } from 'vitest'
import { forgetDraft, keepDraft, sendDraft, textOnPhone } from '@/components/moto-pub/phone_drafts'
import { setLogin, store } from '@/store'

const write = (key: string, draftData: string) =>
  keepDraft(key, {
    openId: store.userInfo.openId,
    draft: { articleType: 'CIRCLE', draftData, draftId: null },
  })

/** The answer to the first save is lost; `meanwhile` happens while its draft is looked for. */
async function saveAgain(key: string, meanwhile: () => void) {
  const saved: string[] = []
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    if (url.includes('getDraftList')) {
      meanwhile()
      return Response.json({ code: 200, data: { draftList: { dataList: [] } } })
    }
    if (!url.includes('pubDraft')) return Response.json({ code: 200 })
    saved.push(JSON.parse(String(body)).draftData)
    return saved.length === 1
      ? Response.error()
      : Response.json({ code: 200, data: { draftId: 7 } })
  })
  setLogin({ userInfo: { ...store.userInfo, openId: 'rider' }, token: 'token' })
  write(key, 'first')
  expect(await sendDraft(key)).toBeUndefined()
  expect(await sendDraft(key)).toMatchObject({ code: 200 })
  return saved
}

test('what is written while a lost draft is looked for goes out with it', async () => {
  const writeOn = () => write('a', 'first, and more')
  expect(await saveAgain('a', writeOn)).toEqual(['first', 'first, and more'])
})

test('a post that is published meanwhile leaves no draft', async () => {
  expect(await saveAgain('b', () => forgetDraft('b'))).toEqual(['first'])
  expect(textOnPhone('b')).toBeUndefined()
})
