/*
 * Runs the draft store, the question editor and the page stack in a real browser against a played
 * server, and checks that words survive lost answers, closed pages and changes of login. A test
 * either stubs `fetch`, so that saving, looking up and deleting run down to the request, or spies
 * on single API calls and holds their promises open to fix the order of events. Storage, login and
 * page stack are shared by the tests, so drafts left by one can still be sent in the next. That is
 * why some tests first call `draftsSynced` or use texts of their own.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { $api } from '@/api/api'
import { CallFailure } from '@/api/client'
import { $openApi } from '@/api/open_api'
import {
  draftsSynced,
  endDraft,
  storeText,
  newDraft,
  openDraft,
  syncDraft,
  ownUnsentText,
} from '@/components/moto-pub/phone_drafts'
import { useQuestionForm } from '@/components/moto-pub/question_form'
import { showPublished } from '@/components/moto-pub/show_published'
import { openPage, stackRoutes, storage, topPage } from '@/runtime'
import { feedback, hideToast } from '@/runtime/feedback'
import { setLogin, setLogout, store } from '@/store'
import type { PhoneDraft } from '@/types/post'
import { mount } from './mount'

// This puts spied API methods back but does not by itself undo `vi.stubGlobal`: a stubbed `fetch`
// stays until the next stub replaces it. Login and stored drafts also carry over.
beforeEach(() => vi.restoreAllMocks())

/** The answer to the first save is lost; `meanwhile` happens while its draft is looked for. */
async function saveAgain(meanwhile: (draft: PhoneDraft) => void) {
  // Collects the text of each save in order of sending, so a caller sees both how many saves went
  // out and what they held.
  const saved: string[] = []
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit) => {
    if (url.includes('getDraftList')) {
      // The second `syncDraft` asks for the list because the first save may have arrived in spite
      // of its lost answer. Running `meanwhile` here puts the change between that question and the
      // save that would follow.
      meanwhile(draft)
      return Response.json({ code: 200, data: { draftList: { dataList: [] } } })
    }
    if (!url.includes('pubDraft')) return Response.json({ code: 200 })
    saved.push(JSON.parse(String(body)).draftData)
    // The text is pushed before this check, so the first save sees length 1 and fails, while the
    // second sees 2 and gets id 7.
    return saved.length === 1
      ? Response.error()
      : Response.json({ code: 200, data: { draftId: 7 } })
  })
  setLogin({ userInfo: { ...store.userInfo, openId: 'rider' }, token: 'token' })
  const draft = newDraft('CIRCLE')
  storeText(draft, 'first')
  // A lost save resolves to undefined instead of throwing, so the caller can simply sync again.
  expect(await syncDraft(draft)).toBeUndefined()
  await syncDraft(draft)
  return saved
}

test('what is written while a lost draft is looked for goes out with it', async () => {
  const writeOn = (draft: PhoneDraft) => storeText(draft, 'first, and more')
  expect(await saveAgain(writeOn)).toEqual(['first', 'first, and more'])
})

test('a post that is published meanwhile leaves no draft', async () => {
  // One entry means that the second sync stopped after its look-up: the draft had ended by then,
  // and its text was not sent again.
  expect(await saveAgain((draft) => endDraft(draft, 'published'))).toEqual(['first'])
  expect(JSON.stringify(storage.get('unsentDrafts'))).not.toContain('first')
})

/**
 * Counts on across all played servers, so an id given in one test never comes back in a later one,
 * where a leftover draft could be taken for a new one.
 */
let lastId = 0
/** Keeps drafts as the server does; the answers to the first saves are lost. */
function playServer(lost: number) {
  const stored = new Map<number, string>()
  // `init` has a default because some requests come without one; without a body, `sent` is an
  // empty object and a save would get a new id.
  vi.stubGlobal('fetch', async (url: string, { body }: RequestInit = {}) => {
    const sent = body ? JSON.parse(String(body)) : {}
    const data = {
      getDraftList: () => ({
        draftList: { dataList: [...stored.keys()].map((draftId) => ({ draftId })) },
      }),
      getDraftInfo: () => ({ draftData: stored.get(Number(/draftId=(\d+)/.exec(url)?.[1])) }),
      // Empties the whole store whatever ids are sent, so a size of 0 shows that a deletion was
      // sent, not that it named the right draft.
      delDrafts: () => stored.clear(),
      pubDraft() {
        // A known id is overwritten, an unknown or absent one gets the next number. With only
        // draft 5 stored and `lastId` at 5, a save for 5 replaces its text, and a save for 41
        // creates 6.
        const draftId = stored.has(Number(sent.draftId)) ? Number(sent.draftId) : ++lastId
        stored.set(draftId, sent.draftData)
        return { draftId }
      },
    }
    const name = (Object.keys(data) as (keyof typeof data)[]).find((call) => url.includes(call))!
    // The call takes effect before its answer is dropped, so a lost save is stored all the same. A
    // URL that matches no name gives undefined here and is answered with code 200 and no data.
    const answer = { code: 200, data: data[name]?.() }
    // `lost` is counted down only by saves, because `&&` stops at other calls. With 2, the first
    // two saves fail and the third is answered.
    return name === 'pubDraft' && lost-- > 0 ? Response.error() : Response.json(answer)
  })
  setLogin({ userInfo: { ...store.userInfo, openId: 'rider' }, token: 'token' })
  return stored
}

test('a draft that is still looked for when another rider logs in does not become his', async () => {
  const logInAs = (openId: string) =>
    setLogin({ userInfo: { ...store.userInfo, openId }, token: openId })
  // The look-up ends under another login, so the second save must not be sent: it would carry the
  // new rider's token.
  expect(await saveAgain(() => logInAs('other'))).toEqual(['first'])
})

test('however many answers are lost, one draft stands on the server', async () => {
  const stored = playServer(2)
  const draft = newDraft('CIRCLE')
  // The first two rounds store their text but bring no id back. Each later round has to find the
  // stored draft in the list and write over it; otherwise three drafts would stand here.
  for (const text of ['one', 'one, two', 'one, two, three']) {
    storeText(draft, text)
    await syncDraft(draft)
  }
  expect([...stored.values()]).toEqual(['one, two, three'])
})

test('a draft that was saved without an answer goes too when its post is published', async () => {
  const stored = playServer(1)
  const draft = newDraft('CIRCLE')
  storeText(draft, 'one')
  await syncDraft(draft)
  // The draft is on the server although the phone never learned its id, so the deletion has to
  // find it through the list first.
  expect(stored.size).toBe(1)
  endDraft(draft, 'published')
  await expect.poll(() => stored.size).toBe(0)
})

test('a draft that arrives only after its post was published goes as soon as it is seen', async () => {
  const stored = playServer(0)
  // What other tests have left goes out first.
  await draftsSynced()
  stored.clear()
  // Keeps the played server's `fetch` before it is replaced; looked up later, the name would lead
  // the new stub back into itself.
  const { fetch } = globalThis
  let arrive: (() => void) | undefined
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    if (!url.includes('pubDraft')) return fetch(url, init)
    // The save waits here, before it reaches the store. The test ends the draft first and then
    // calls `arrive`, so the entry appears only after the publication, and its answer is lost as
    // well.
    await new Promise<void>((resolve) => (arrive = resolve))
    await fetch(url, init)
    return Response.error()
  })
  const draft = newDraft('CIRCLE')
  storeText(draft, 'late')
  const sent = syncDraft(draft)
  await expect.poll(() => arrive).toBeTruthy()
  endDraft(draft, 'published')
  arrive!()
  await sent
  // The late entry is there although the draft has ended. Only the next pass of `draftsSynced`
  // sees it and removes it.
  expect(stored.size).toBe(1)
  await draftsSynced()
  expect(stored.size).toBe(0)
})

test('a draft that a publication without an answer has ended comes back once', async () => {
  const stored = playServer(1)
  // The server does not know 41, so the first save creates a draft under a new id, and that answer
  // is lost. Sending 41 again would create a second one, so the second sync has to find the first.
  const draft = openDraft('CIRCLE', 41)
  storeText(draft, 'one')
  await syncDraft(draft)
  await syncDraft(draft)
  expect(stored.size).toBe(1)
})

/**
 * Typed as `any` so that one helper can fill in for the answers of differently typed API calls.
 */
const ok = (data: object): any => ({ code: 200, message: '', data })
/**
 * Mounts a bare page around `useQuestionForm`. `setup` runs again when the same route is opened
 * once more: `question` in the result stays the first form, while `newest()` gives the one made
 * last. An empty `content` leaves the form alone, for tests that wait for a draft to load into it.
 */
async function openQuestion(
  content = '雨天怎么骑？',
  query: Record<string, string> = { circleId: '3', circleName: '川藏线' },
) {
  let question!: ReturnType<typeof useQuestionForm>
  const setup = () => {
    question = useQuestionForm()
    return () => ''
  }
  const { page } = await mount({ setup }, {}, query)
  if (content) question.form.content = content
  return { page, question, newest: () => question }
}

test('who opens a draft again that is still being deleted loses no words where it stays', async () => {
  const stored = playServer(0)
  const draft = newDraft('CIRCLE_ISSUE')
  const write = (content: string) => storeText(draft, JSON.stringify({ content }))
  await syncDraft(write('雨天'))
  write('雨天怎么骑？')
  // Set by hand to hold the draft in the middle of its deletion. Setting it back to 'written'
  // below plays a deletion that did not happen.
  draft.state = 'deleted'
  const { question } = await openQuestion('', { draftId: String(draft.draftId) })
  await expect.poll(() => question.form.content).toBeTruthy()
  question.form.content += '夜里呢？'
  await nextTick()
  draft.state = 'written'
  await draftsSynced()
  // A Map keeps the place of a key that is overwritten, so the older draft comes first. It has its
  // own last words, and what was added in the editor went into a second draft instead of one
  // marked as deleted.
  const texts = [...stored.values()].map((text) => JSON.parse(text).content)
  expect(texts).toEqual(['雨天怎么骑？', '雨天怎么骑？夜里呢？'])
})

test('a draft that went with its post is left to the server, which refuses to delete a late one once', async () => {
  const stored = playServer(0)
  vi.spyOn($api, 'getReleaseList').mockResolvedValue(ok({ releaseList: [] }))
  const publish = vi.spyOn($api, 'pushCircleIssue').mockResolvedValue(ok({ issueId: 3 }))
  const refusal = { code: 402, message: '草稿不存在', data: null }
  const deletion = vi.spyOn($openApi.motorCommon, 'delDrafts').mockResolvedValue(refusal)
  const { question } = await openQuestion()
  await expect.poll(() => stored.size).toBe(1)
  await draftsSynced()
  await question.publish()
  // The post carries the id of its draft, and with it the server takes over the removal. That is
  // why no `delDrafts` call may follow.
  expect(publish.mock.lastCall![0]).toMatchObject({ draftId: String([...stored.keys()][0]) })
  await draftsSynced()
  expect(deletion).not.toHaveBeenCalled()

  const late = newDraft('CIRCLE')
  storeText(late, 'late')
  await syncDraft(late)
  endDraft(late, 'published')
  // The first pass sends the deletion and gets code 402. The second is there to show that a
  // refusal counts as settled and is not tried again.
  await draftsSynced()
  await draftsSynced()
  expect(deletion).toHaveBeenCalledTimes(1)
})

test('a question whose answer was lost goes out once, though the server drops the blank at its end', async () => {
  playServer(0)
  // The first look finds no post and the later ones find post 8, as if the try without an answer
  // had arrived in between.
  vi.spyOn($api, 'getReleaseList')
    .mockResolvedValueOnce(ok({ releaseList: [] }))
    .mockResolvedValue(ok({ releaseList: [{ id: 8 }] }))
  const stored = { articleContextList: [{ contextClass: 1, context: '雨天怎么骑？' }] }
  vi.spyOn($openApi.motorIssue, 'getEditIssueArticle').mockResolvedValue(ok(stored))
  const publish = vi.spyOn($api, 'pushCircleIssue')
  // A second try would succeed with id 9, so the id of the page opened below tells whether the
  // existing post 8 was recognised or a new one was sent.
  publish.mockRejectedValueOnce(new CallFailure('lost')).mockResolvedValue(ok({ issueId: 9 }))
  const { question } = await openQuestion('雨天怎么骑？ \n')
  await question.publish()
  await question.publish()
  await expect.poll(stackRoutes).toContain('pages/article-detail/circle-issue')
  expect(topPage()!.query.id).toBe('8')
  expect(publish).toHaveBeenCalledTimes(1)
})

test('a post that is left before its draft has an id keeps its lost try under that id', async () => {
  playServer(0)
  // The empty function is only a start value: a promise runs its executor at once, so `save` is
  // the real resolver as soon as the spy below is set up. The other held answers in these tests
  // work the same way.
  let save = (_: any) => {}
  const saved = vi
    .spyOn($openApi.motorCommon, 'pubDraft')
    .mockResolvedValue(ok({ draftId: 7 }))
    .mockReturnValueOnce(new Promise((resolve) => (save = resolve)))
  let look = (_: any) => {}
  const looked = vi
    .spyOn($api, 'getReleaseList')
    .mockReturnValue(new Promise((resolve) => (look = resolve)))
  const publish = vi.spyOn($api, 'pushCircleIssue').mockRejectedValue(new Error('lost'))
  const { page, question } = await openQuestion()
  await expect.poll(() => saved.mock.calls.length).toBe(1)
  void question.publish()
  await expect.poll(() => looked.mock.calls.length).toBe(1)
  page.close()
  await page.gone
  save(ok({ draftId: 7 }))
  // An empty store shows that the draft has its id and nothing waits on the phone. Only then may
  // the look-up end, so that the failed try has to be written into a draft already saved under 7.
  await expect.poll(() => storage.get('unsentDrafts')).toEqual({})
  look(ok({ releaseList: [] }))
  await expect.poll(() => publish.mock.calls.length).toBe(1)
  await draftsSynced()
  const { draftId, draftData } = saved.mock.lastCall![0]
  expect([draftId, JSON.parse(draftData).tries.inDoubt.length]).toEqual(['7', 1])
})

/** Publishes a question; the server's `answer` is still to come. */
async function publishSlowly(
  query?: Record<string, string>,
  open = () => openQuestion(undefined, query),
) {
  playServer(0)
  vi.spyOn($api, 'getReleaseList').mockResolvedValue(ok({ releaseList: [] }))
  let answer = (_: any) => {}
  const publish = vi
    .spyOn($api, 'pushCircleIssue')
    .mockReset()
    .mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const { page, question } = await open()
  // With a query the form is filled from the published post. Publishing has to wait for its
  // circle, which comes with the loaded article and not from the query.
  if (query) await expect.poll(() => question.form.circle.circleName).toBe('川藏线')
  void question.publish()
  await expect.poll(() => publish.mock.calls.length).toBe(1)
  return { page, question, answer }
}

test.each([
  ['a question', undefined],
  ['a change to one', { id: '3' }],
])('%s that goes out while another page covers its editor takes its place', async (_, query) => {
  vi.spyOn($openApi.motorIssue, 'getEditIssueArticle').mockResolvedValue(
    ok({
      articleContextList: [{ contextClass: 1, context: '雨天怎么骑？' }],
      linkCircle: { circleId: 3, circleName: '川藏线' },
    }),
  )
  const { answer } = await publishSlowly(query)
  const notice = 'pages/common/setting/about'
  await openPage(notice)
  answer(ok({ issueId: 3 }))
  // The article stands where the editor stood, below the notice, so the page that the rider is
  // reading stays on top.
  await expect.poll(stackRoutes).toEqual(['pages/article-detail/circle-issue', notice])
})

test('who comes back and writes on before his post is out keeps the new words', async () => {
  const { question, answer } = await publishSlowly()
  const notice = await openPage('pages/common/setting/about')
  notice.close()
  await notice.gone
  question.form.content = '夜里呢？'
  answer(ok({ issueId: 3 }))
  // The toast says that the earlier content is out. The form and the stored draft must by then
  // hold the new words, not be cleared with the post.
  await expect.poll(() => feedback.toast?.text).toBe('刚才的内容已经发布')
  await expect.poll(() => JSON.stringify(storage.get('unsentDrafts'))).toContain('夜里呢？')
  expect(question.form.content).toBe('夜里呢？')
})

test('new words and pictures stay also where their editor closes before the post is out', async () => {
  const { page, question, answer } = await publishSlowly()
  const notice = await openPage('pages/common/setting/about')
  notice.close()
  await notice.gone
  question.form.content = '夜里呢？'
  await nextTick()
  page.close()
  await page.gone
  // The picture is added after the page has gone, as by an upload that ends late. The form must
  // still be watched then, and again for the second picture after the answer.
  question.form.images.push({ url: '/a.jpg', status: 'success', message: '' })
  await nextTick()
  const saved = vi.spyOn($openApi.motorCommon, 'pubDraft').mockReset()
  saved.mockResolvedValue(ok({ draftId: 9 }))
  answer(ok({ issueId: 3 }))
  await expect.poll(() => JSON.stringify(saved.mock.lastCall)).toContain('夜里呢？')
  question.form.images.push({ url: '/b.jpg', status: 'success', message: '' })
  await expect.poll(() => JSON.stringify(saved.mock.lastCall)).toContain('/b.jpg')
})

test('words in another editor of a post on its way stay, though both close before it is out', async () => {
  let lower!: Awaited<ReturnType<typeof openQuestion>>
  const { page, answer } = await publishSlowly(undefined, async () => {
    lower = await openQuestion()
    await nextTick()
    // The last key is taken as the draft just written. Opening it in a second page gives two
    // editors on one draft, and the upper one is published.
    const draftId = Object.keys(storage.get('unsentDrafts')!).at(-1)!
    const upper = await openPage(lower.page.route, { draftId }, { animation: 'none' })
    await expect.poll(() => lower.newest().form.content).toBe('雨天怎么骑？')
    return { ...lower, page: upper, question: lower.newest() }
  })
  page.close()
  await nextTick()
  lower.question.form.content = '夜里呢？'
  await nextTick()
  lower.page.close()
  await nextTick()
  const saved = vi.spyOn($openApi.motorCommon, 'pubDraft').mockReset()
  saved.mockResolvedValue(ok({ draftId: 9 }))
  answer(ok({ issueId: 3 }))
  await expect.poll(() => JSON.stringify(saved.mock.lastCall)).toContain('夜里呢？')
})

// The login changes while the list of posts is still being fetched, before the post itself is
// sent. What counts is the rider's `openId`, not the token, which is new in both cases.
test.each([
  ['another rider logs in does not go out as his', 'other', 0],
  ['its rider logs in anew goes out', 'rider', 1],
])('a post that has not gone out when %s', async (_, openId, times) => {
  playServer(0)
  let look = (_: any) => {}
  const looked = vi
    .spyOn($api, 'getReleaseList')
    .mockReturnValue(new Promise((resolve) => (look = resolve)))
  const publish = vi.spyOn($api, 'pushCircleIssue').mockReset()
  publish.mockResolvedValue(ok({ issueId: 3 }))
  // The `openId` makes the text differ per case. The first case leaves its text in the store, and
  // the second expects its own to be absent, which a shared text would break.
  const text = `${openId}，雨天怎么骑？`
  const { question } = await openQuestion(text)
  const published = question.publish()
  await expect.poll(() => looked.mock.calls.length).toBe(1)
  setLogin({ userInfo: { ...store.userInfo, openId }, token: 'new' })
  look(ok({ releaseList: [] }))
  await published
  expect(publish).toHaveBeenCalledTimes(times)
  expect(JSON.stringify(storage.get('unsentDrafts')).includes(text)).toBe(!times)
})

test('who goes back while his change is published stays on the page that he comes to', async () => {
  await mount({ render: () => '' })
  const route = 'pages/article-detail/circle-issue'
  const post = await openPage(route, { id: 3 })
  const editor = await openPage('pages/article-pub/circle-issue', { id: 3 })
  editor.close()
  await showPublished(editor, route, 3)
  // `toBe` compares the page object itself, so a second copy of the same article on top would
  // fail.
  expect(topPage()).toBe(post)
})

test('what a closed editor stores while its draft is loaded anew is in the new one', async () => {
  playServer(0)
  let answer = (_: any) => {}
  const load = vi
    .spyOn($openApi.motorCommon, 'getDraftInfo')
    .mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const { question } = await openQuestion('', { draftId: '61' })
  await expect.poll(() => load.mock.calls.length).toBe(1)
  const images = [{ url: '/a.jpg', status: 'success' }]
  storeText(openDraft('CIRCLE_ISSUE', '61'), JSON.stringify({ content: '雨天怎么骑？', images }))
  // The server's version has the same words but no picture, so the picture alone shows that the
  // text stored meanwhile won over the answer.
  answer(ok({ draftData: JSON.stringify({ content: '雨天怎么骑？' }) }))
  await expect.poll(() => question.form.content).toBe('雨天怎么骑？')
  expect(question.form.images).toMatchObject(images)
})

test('an editor that comes to the front shows what another phone has written, unless it has newer words', async () => {
  const draft = (content: string) => ok({ draftData: JSON.stringify({ content }) })
  let answer = (_: any) => {}
  const later = () => new Promise<any>((resolve) => (answer = resolve))
  const read = vi.spyOn($openApi.motorCommon, 'getDraftInfo').mockReturnValueOnce(later())
  const { question } = await openQuestion('', { draftId: '71' })
  answer(draft('雨天'))
  await expect.poll(() => question.form.content).toBe('雨天')
  // Covers the editor and uncovers it again. The number of reads is taken beforehand, so a caller
  // can wait for the one that the return sets off.
  const comeBack = async () => {
    const calls = read.mock.calls.length
    const above = await openPage('pages/common/setting/about')
    above.close()
    await above.gone
    return calls
  }
  read.mockResolvedValue(draft('雨天怎么骑？'))
  await comeBack()
  await expect.poll(() => question.form.content).toBe('雨天怎么骑？')

  read.mockReturnValue(later())
  const calls = await comeBack()
  await expect.poll(() => read.mock.calls.length).toBe(calls + 1)
  question.form.content = '夜里怎么骑？'
  await nextTick()
  answer(draft('雨天'))
  // A poll would pass at once, before the answer is handled. A timer runs after the waiting
  // promise callbacks, so an overwrite would show by now.
  await new Promise((resolve) => setTimeout(resolve))
  expect(question.form.content).toBe('夜里怎么骑？')
})

test('a guest who comes back to his draft is not led to the login page', async () => {
  const stored = playServer(0)
  await openQuestion()
  await expect.poll(() => stored.size).toBe(1)
  await draftsSynced()
  const read = vi.spyOn($openApi.motorCommon, 'getDraftInfo')
  // Kept from before the logout so that the same rider can be logged in again at the end; later
  // tests share this store.
  const { userInfo } = store
  setLogout()
  const above = await openPage('pages/common/setting/about')
  above.close()
  await above.gone
  await new Promise((resolve) => setTimeout(resolve))
  expect(read).not.toHaveBeenCalled()
  setLogin({ userInfo, token: 'token' })
})

test('a closed editor leaves alone what another one has written into its draft', async () => {
  const saved = vi.spyOn($openApi.motorCommon, 'pubDraft').mockResolvedValue(ok({ draftId: 8 }))
  const { page, answer } = await publishSlowly()
  page.close()
  await page.gone
  const key = Object.keys(storage.get('unsentDrafts')!).at(-1)!
  storeText(openDraft('CIRCLE_ISSUE', key), 'more')
  // The call resolves with code 500, so the post is refused, not lost. The closed editor must not
  // write its old text back over 'more'.
  answer({ ...ok({}), code: 500 })
  await new Promise((resolve) => setTimeout(resolve, 100))
  await draftsSynced()
  expect(saved.mock.lastCall![0].draftData).toBe('more')
})

test('a post that goes out once its editor has closed is not saved as a draft again', async () => {
  const saved = vi.spyOn($openApi.motorCommon, 'pubDraft').mockReset()
  saved.mockResolvedValue(ok({ draftId: 9 }))
  const { page, answer } = await publishSlowly()
  page.close()
  await page.gone
  answer(ok({ issueId: 3 }))
  await new Promise((resolve) => setTimeout(resolve, 100))
  // Looks at all saves since the spy was set, so the text must not have gone out as a draft before
  // the answer either.
  expect(JSON.stringify(saved.mock.calls)).not.toContain('雨天怎么骑')
})

test.each([
  ['', undefined],
  ['雨天怎么骑？', '草稿还没有上传，登录后可在草稿箱找到'],
])('a guest who has written "%s" reads as he leaves: %s', async (written, notice) => {
  setLogout()
  hideToast()
  const { page } = await openQuestion(written, {})
  await nextTick()
  const key = Object.keys(storage.get('unsentDrafts') ?? {}).at(-1)
  // So the text is there when the app has ended behind his camera.
  if (written) expect(ownUnsentText(key!)).toContain(written)
  page.close()
  await page.gone
  // For the empty case the expected toast is undefined, which the poll would accept immediately.
  // The pause gives an unwanted notice time to appear.
  await new Promise((resolve) => setTimeout(resolve, 50))
  await expect.poll(() => feedback.toast?.text).toBe(notice)
})
