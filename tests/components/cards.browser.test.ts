/*
 * Draws article cards in a browser and checks what each kind of row shows, and how likes, follows
 * and dismissals spread between cards. `feed` mounts the rows in the standard list and, if given,
 * in a circle, so one post can stand on several cards at once. `server` takes the place of
 * `window.fetch` for the app's own calls and lets a test decide when and how they are answered.
 * Likes and follows outlive a single card, so a logout before each test clears them.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { h, shallowRef } from 'vue'
import CardListCircle from '@/components/article-card/card-list-circle.vue'
import CardListStandard from '@/components/article-card/card-list-standard.vue'
import { emit } from '@/runtime'
import type { ContentCard } from '@/types/card'
import { mount } from './mount'

// Forgets what was liked and followed.
beforeEach(() => void emit('logout'))

/** Draws the rows as a feed does, and those of `inCircle` as a circle does. */
async function feed(rows: object[], inCircle: object[] = []) {
  // A test puts a new array in here to load the list anew; changes inside the array would not be
  // noticed.
  const shown = shallowRef(rows)
  const { host } = await mount({
    render: () => [
      ...shown.value.map((row) => h(CardListStandard, { cardDate: row as ContentCard })),
      ...inCircle.map((row) =>
        h(CardListCircle, { cardDate: row as ContentCard, circleMasterId: 'lin' }),
      ),
    ],
  })
  // The place picks among keys that contain the same text. There may be none, in spite of the
  // type, so a caller who isn't sure uses `?.`.
  const key = (name: string, place = 0) =>
    [...host.querySelectorAll('button')].filter((b) => b.textContent!.includes(name))[place]!
  return { host, shown, key }
}

/** Answers calls to the server; other requests go out. */
function server(answer: () => unknown) {
  const calls: string[] = []
  const { fetch } = window
  window.fetch = async (input, init) => {
    const url = String(input)
    if (!url.startsWith('/api/')) return fetch(input, init)
    calls.push(url)
    // The answer is awaited, so a test can hold a call open by returning a promise that it
    // resolves later.
    return Response.json(await answer())
  }
  onTestFinished(() => void (window.fetch = fetch))
  return calls
}

const author = { openId: 'lin', name: '林间有风', avatarUrl: '', isHeed: false, userLevel: 4 }
const post = { id: 1, type: 'CIRCLE', title: '雨后', authorInfo: author, likeCount: 1 }
const pictures = (count: number) => Array.from({ length: count }, (_, i) => `/none-${i}.jpg`)

// Each text of the third column, split at the spaces, must be on the card, and the last one must
// not. Seven or ten pictures are shown as three, hence +7 for ten. Counts are shortened above
// 1000: 1000 stays as it is, 1001 becomes 1.0k and 15000 becomes 1.5w. A city name of '[]' counts
// as none.
test.each<[string, object, string, string]>([
  ['three pictures', { type: 'ARTICLE', previewImageUrls: pictures(7) }, '标题 浏览', '新车上市'],
  ['one picture', { type: 'ARTICLE', previewImageUrls: pictures(1) }, '标题 0评论', '浏览'],
  ['a video', { type: 'ARTICLE_VIDEO', browseCount: 15000 }, '标题 1.5w浏览', '评论'],
  ['a post', { type: 'CIRCLE', previewImageUrls: pictures(10) }, '标题 +7 关注 赞', '转发'],
  ['a question', { type: 'CIRCLE_ISSUE', content: '问', browseCount: 1001 }, '问 1.0k浏览', '关注'],
  ['a review', { type: 'REVIEW', previewText: '' }, '车型评分 点赞', '标题'],
  ['a report', { type: 'QUALITY', browseCount: 1000 }, '标题 1000浏览', '曝光中'],
  ['a listing', { type: 'SECOND', expandSecond: { mileage: 9, cityName: '[]' } }, '9公里', '[]'],
  ['a listing without details', { type: 'SECOND' }, '标题', '公里'],
])('%s has its card', async (_, fields, texts, absent) => {
  const row = { id: 5, title: '标题', authorInfo: author, ...fields }
  const { host } = await feed([row])
  for (const text of texts.split(' ')) expect(host.textContent).toContain(text)
  expect(host.textContent).not.toContain(absent)
})

// An article needs a video, one picture or at least three to be drawn in the feed, so none and two
// give nothing. Types are matched exactly, capitals included. The name 'constructor' is there
// because a plain object inherits a property of that name, which a careless lookup would take for
// a card.
test('rows without a card take no room', async () => {
  const article = { id: 5, type: 'ARTICLE', title: '标题', authorInfo: author }
  const twoPictures = { ...article, previewImageUrls: pictures(2) }
  const others = ['PODCAST', 'circle', 'constructor'].map((type) => ({ ...article, type }))
  const { host } = await feed([article, twoPictures, ...others], [article, ...others])
  expect(host.querySelector('.page-scroll')!.children).toHaveLength(0)
})

test('rows whose records are missing leave the others in place', async () => {
  const kinds =
    'CIRCLE CIRCLE_VIDEO CIRCLE_BIG_ARTICLE CIRCLE_ISSUE REVIEW QUALITY SECOND ARTICLE_VIDEO'
  const bare = kinds.split(' ').map((type, id) => ({ id, type }))
  const fields =
    'authorInfo title content time previewText previewImageUrls singleImageUrls commentList level ' +
    'browseCount commentCount likeCount isLike expandCircleArticle expandIssue expandReview ' +
    'expandQuality expandSecond expandVideo'
  // A field that is null is another case than one that is absent: default values step in for
  // undefined but not for null. Each type is therefore drawn both ways.
  const nothing = Object.fromEntries(fields.split(' ').map((field) => [field, null]))
  const empty = bare.map((row) => ({ ...nothing, ...row }))
  // The whole post comes last in both lists, so it is drawn twice only if no row before it has
  // broken the rendering.
  const { host } = await feed([...bare, ...empty, post], [...bare, ...empty, post])
  expect(host.textContent!.match(/雨后/g)).toHaveLength(2)
  expect(host.innerHTML).not.toContain('NaN')
})

test('what riders write stays text', async () => {
  const text = '<img src=x onerror=alert(1)>'
  const comment = { commentId: 1, author: { ...author, name: text }, content: text }
  const row = { ...post, title: text, content: text, commentList: [comment] }
  const { host } = await feed([row], [row])
  // No element may come out of the text. It is shown as it was written, apart from its spaces.
  expect(host.querySelector('[onerror]')).toBeNull()
  expect(host.textContent).toContain('<imgsrc=xonerror=alert(1)>')
})

test('a like shows on every card of the post once the server has confirmed it', async () => {
  let code = 500
  const calls = server(async () => ({ code }))
  const { host } = await feed([post, { ...post, id: 2 }], [post])
  const liked = () =>
    [...host.querySelectorAll('[aria-pressed]')].map(
      (b) => `${b.ariaPressed} ${b.textContent!.replace(/\W/g, '')}`,
    )
  const like = () => host.querySelector<HTMLElement>('[aria-pressed]')!.click()
  // The order is that of `feed`: post 1, post 2, then post 1 once more in the circle.
  const before = ['false 1', 'false 1', 'false 1']

  like()
  await vi.waitFor(() => expect(calls).toHaveLength(1))
  // The refusal needs time to arrive before it can be shown that it changed nothing.
  await new Promise((resolve) => setTimeout(resolve, 50))
  expect(liked()).toEqual(before)
  code = 200
  like()
  // Both cards of post 1 go from 1 to 2, though one was tapped. Post 2 has the same author and
  // keeps its count.
  await vi.waitFor(() => expect(liked()).toEqual(['true 2', 'false 1', 'true 2']))
})

test('a follow shows beside everything that the author wrote', async () => {
  let confirm = (_: object) => {}
  const calls = server(() => new Promise((resolve) => (confirm = resolve)))
  // The second post has a copy of the author, so the follow has to be matched by `openId` and not
  // by object.
  const { host, key } = await feed([post, { ...post, id: 2, authorInfo: { ...author } }])
  key('关注').click()
  await vi.waitFor(() => expect(calls).toHaveLength(1))
  // The first call is still open, so this tap must not send another, and the card doesn't claim
  // the follow yet.
  key('关注')?.click()
  expect(host.textContent).not.toContain('已关注')
  confirm({ code: 200 })
  await vi.waitFor(() => expect(host.textContent!.match(/已关注/g)).toHaveLength(2))
  expect(calls).toHaveLength(1)
})

test('a card that is not wanted goes alone, until its list is loaded anew', async () => {
  const rows = [post, { ...post, id: 2, title: '雪后' }]
  const { host, shown } = await feed(rows)
  host.querySelector<HTMLElement>('[aria-label="不感兴趣或举报"]')!.click()
  const choice = await vi.waitUntil(() => host.querySelector<HTMLElement>('[role=menuitem]'))
  choice.click()
  await vi.waitFor(() => expect(host.textContent).not.toContain('雨后'))
  expect(host.textContent).toContain('雪后')
  // The ids are the same but the row objects are new, and that brings the dismissed card back.
  // Hiding it by id would keep it away after a reload.
  shown.value = rows.map((row) => ({ ...row }))
  await vi.waitFor(() => expect(host.textContent).toContain('雨后'))
})
