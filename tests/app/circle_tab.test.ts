/*
 * Exercises the circle tab and the pages reached from it by touch: what the square requests and
 * where its tabs lead, how picking a circle returns to a waiting editor, and how joining one
 * changes the own list. Each test opens its own page with `phone()` and logs in if it needs an
 * account. It then taps through the app and reads the outcome from the front page or from the
 * route stack. Pages load while the test runs, so outcomes are polled, and a plain `expect`
 * follows a wait that has settled what it reads.
 */
import { expect, test } from 'vitest'
import { front, logIn, nextAnswer, openRoute, phone, stack, swipe } from './phone'

test('the square asks for what it shows, and leads to the questions', async () => {
  const page = await phone()
  const asked: string[] = []
  page.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url())
    // Requests outside these two families are ignored. The rest are cut to their last path segment
    // plus the `select` parameter, and `filter(Boolean)` drops a missing one, so the log holds
    // `getHomeCircleList` without a trailing blank.
    if (/motor(Circle|Issue)\//.test(pathname))
      asked.push([pathname.split('/').pop(), searchParams.get('select')].filter(Boolean).join(' '))
  })
  // A server without circles and meetings leaves the boxes empty.
  await nextAnswer(page, 'motorCircle/getHomeCircleList', 'empty')
  const little = { code: 200, message: '', data: { pointList: [{}], teamList: null } }
  // Both answers have to be in place before the tab is tapped, because that tap sets off the
  // requests they replace.
  await nextAnswer(page, 'motorCircle/getHotRecommendData', little)

  await page.locator('.tab-bar').getByText('圈子').tap()
  const tab = (name: string) => front(page).getByRole('tab', { name, exact: true })
  // Sections of the other tabs stay in the document but are inert, so this finds rows of the shown
  // tab only.
  const rows = front(page).locator('section:not([inert]) .rows .row')
  await rows.first().waitFor()
  // The requests may leave in any order, hence the sorting. Comparing the whole list also fails on
  // an additional or a doubled request.
  await expect
    .poll(() => asked.toSorted())
    .toEqual(['getCircleSquareArticleList HOT', 'getHomeCircleList', 'getHotRecommendData'])

  // Before the first feed and after the last the fingers move the tabs around them.
  await swipe(page, 'right')
  await expect.poll(() => tab('关注').getAttribute('aria-selected')).toBe('true')
  await front(page).getByText('暂无内容').waitFor()
  await swipe(page, 'left')
  await expect.poll(() => tab('广场').getAttribute('aria-selected')).toBe('true')

  await front(page).getByText('互助问答', { exact: true }).tap()
  await expect.poll(() => tab('问答').getAttribute('aria-selected')).toBe('true')
  const question = front(page).getByText('五千米的垭口要不要带氧气瓶？')
  await question.waitFor()
  // The wheel acts on whatever lies under the pointer, so the pointer goes over the list first.
  await page.mouse.move(195, 500)
  await page.mouse.wheel(0, 900)
  await front(page).getByRole('button', { name: '回到顶部' }).tap()
  await expect.poll(() => front(page).getByText('我来回答').count()).toBe(0)
  await front(page).getByRole('button', { name: '发布', exact: true }).tap()
  // Nobody has logged in here, so publishing ends at the login page.
  await expect.poll(() => stack(page)).toEqual(['pages/common/login/login'])
})

test('a circle found by its brand goes to the editor, whose text still stands', async () => {
  const page = await phone()
  await logIn(page)
  await openRoute(page, 'pages/article-pub/circle-article')
  const text = front(page).locator('textarea').last()
  await text.fill('写了一半')
  await front(page).getByText('添加圈子').tap()
  await front(page).getByRole('tab', { name: '车型' }).tap()
  await front(page).getByText('KORVANT').tap()
  await expect
    .poll(() => stack(page))
    .toEqual([
      'pages/article-pub/circle-article',
      'pages/moto-circle/select-circle',
      'pages/moto-circle/select-circle-model',
    ])
  await front(page)
    .locator('.circle-card', { hasText: '赤电 RR 车友圈' })
    .getByRole('button', { name: '选择' })
    .tap()
  // One choice takes both selection pages off: three routes become one, with the editor that lay
  // at the bottom.
  await expect.poll(() => stack(page)).toEqual(['pages/article-pub/circle-article'])
  await front(page).getByText('赤电 RR 车友圈').waitFor()
  expect(await text.inputValue()).toBe('写了一半')
})

test('a circle that was joined stands among the own ones', async () => {
  const page = await phone()
  await logIn(page)
  await page.locator('.tab-bar').getByText('圈子').tap()
  await front(page).getByText('全部圈子').tap()
  const tab = (name: string) => front(page).getByRole('tab', { name })
  const joined = front(page).locator('.circle-card:not([inert] *)', { hasText: '青锋 400 车友圈' })
  await tab('我的').tap()
  await front(page).locator('.circle-card:not([inert] *)').first().waitFor()
  // A zero means something only because a card of this list has been waited for; a list still
  // loading would pass as well.
  expect(await joined.count()).toBe(0)
  await tab('车型').tap()
  await front(page).getByText('VENTIQ').tap()
  await joined.tap()
  await front(page).getByText('加入圈子').tap()
  await front(page).getByText('加圈1天').waitFor()
  // Two steps back, from the circle's own page and from the brand's list, lead to the tabs again.
  await page.goBack()
  await page.goBack()
  await tab('我的').tap()
  await joined.waitFor()
})
