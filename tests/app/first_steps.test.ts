/*
 * Lets a new account create one of each thing a rider can publish or register, and then looks for
 * the results on his own pages. `newcomer` prepares the phone and returns short helpers bound to
 * that page, so each test reads as a list of steps. The routes pile up within a test, since each
 * `open` goes on from wherever the last step ended. For that reason the helpers look at the front
 * page and `at` compares only the top route.
 */
import { expect, inject, test } from 'vitest'
import { front, logIn, openRoute, phone, says, stack } from './phone'

/** A rider with nothing at all, on a server that leaves out what is empty. */
async function newcomer() {
  const page = await phone('', {
    permissions: ['geolocation'],
    geolocation: { latitude: 30.2724, longitude: 120.1453 },
  })
  // Set before the login so that the account's requests carry it from the start.
  await page.context().addCookies([{ name: 'lean', value: '1', url: inject('app') }])
  await logIn(page, '13800000002')
  const tap = (text: string | RegExp) => front(page).getByText(text).first().tap()
  return {
    page,
    tap,
    open: (route: string) => openRoute(page, route),
    key: (name: string | RegExp) => front(page).getByRole('button', { name }).first().tap(),
    reads: (text: string) => front(page).getByText(text).first().waitFor(),
    // Takes the last visible text field, so a sheet opened over the page is written into and not
    // the field beneath it.
    write: (text: string) => front(page).locator('textarea:visible').last().fill(text),
    at: (route: string) =>
      expect.poll(async () => ((await stack(page)) as string[]).at(-1)).toBe(route),
    // Returns as soon as the file is handed over, without waiting for the upload. Callers follow
    // it with `isStored`, or with another sign in the case of a film.
    async addFile(key: string, name = 'scene-03.jpg') {
      await tap(key)
      // Listening has to begin before the tap that opens the chooser, hence the promise that is
      // awaited two lines later.
      const chooser = page.waitForEvent('filechooser')
      await tap('从相册选择')
      await (await chooser).setFiles(`server/media/${name}`)
    },
    /** Its picture has been stored. */
    isStored: () => front(page).locator('img[src^="/media/upload"]:visible').first().waitFor(),
  }
}

test('what a newcomer writes for the first time stands among his own', async () => {
  const { page, tap, open, key, reads, write, at, addFile, isStored } = await newcomer()
  const publish = () => front(page).getByRole('button', { name: '发布', exact: true }).tap()

  await open('pages/article-pub/circle-article')
  await front(page).getByPlaceholder('分享你的机车生活').fill('我的第一次发帖')
  await addFile('上传图片')
  await isStored()
  await publish()
  await at('pages/article-detail/circle-article')
  // The new post has no comments yet, and that empty state must show although the server leaves
  // out empty fields.
  await reads('暂无内容')
  await tap('说点什么')
  await write('自己先坐沙发')
  await key('发送')
  // Looking inside the `article` finds the reply key of the comment just written.
  await front(page).getByRole('article').getByText('回复').tap()
  await write('再回自己一句')
  await key('发送')
  await reads('再回自己一句')

  await open('pages/article-pub/circle-short-video')
  await addFile('上传视频', 'clip-p-75.mp4')
  await tap('完成')
  // A playable film is the sign that the upload is done; `isStored` looks for pictures only.
  await front(page).getByRole('button', { name: '播放' }).waitFor()
  await write('第一段骑行视频')
  await publish()
  await at('pages/article-detail/circle-short-video')

  await open('pages/article-pub/circle-issue')
  await write('新手该买什么头盔？')
  await tap('添加圈子')
  await front(page).getByText('选择', { exact: true }).first().tap()
  await publish()
  await at('pages/article-detail/circle-issue')

  await open('pages/common/report?articleId=33001&articleType=CIRCLE')
  await tap('其他问题')
  await write('这是广告')
  await tap('提交')
  await says(page, '成功')

  // The three posts are looked up together at the end, each under its own tab of the rider's page.
  await open('pages/common/self/pub')
  await reads('我的第一次发帖')
  await tap('小视频')
  await reads('第一段骑行视频')
  await tap('问答')
  await reads('新手该买什么头盔？')
})

test("a newcomer's first vehicle, team, riding point and score go through", async () => {
  const { page, tap, open, key, reads, write, at, addFile, isStored } = await newcomer()
  await open('pages/common/user/moto-car-owner')
  await reads('暂无内容')
  await key('添加车辆')
  // The key has one of two names, depending on how the page shows an empty choice.
  await key(/点击选择车型|选择品牌及车型/)
  await tap('ARDVIK')
  await tap('山脊 450')
  await key('确认提交')
  await key('暂不认证')
  await reads('ARDVIK 山脊 450')

  await open('pages/article-pub/team-article')
  await key('请选择打卡点')
  await front(page).getByText('选择', { exact: true }).nth(1).tap()
  await front(page).getByPlaceholder('输入标题会更受欢迎').fill('跟我去看云海')
  await key('请选择出发时间')
  // The time that the picker offers is accepted as it is.
  await page.getByRole('button', { name: '确认' }).tap()
  await key('立即发布')
  await at('pages/article-detail/team-detail')
  // Whoever calls the team together is counted as its first member.
  await reads('1人已组队')

  await open('pages/article-pub/point-base')
  await tap('请选择打卡点位置')
  const place = front(page).locator('.rows button').nth(2)
  // The name is read before the tap, while the list is still there. It is what the rider's own
  // list is searched for at the end, so no fixed place name is needed.
  const name = await place.locator('b').innerText()
  await place.tap()
  await tap('确定')
  await addFile('上传图片')
  await isStored()
  await write('停车方便，风景也好')
  await tap('提交')
  await at('pages/article-pub/point')
  await tap('基础设施')
  await tap('停车区')
  await tap('提交')
  await expect.poll(() => front(page).getByText('审核中').count()).toBe(2)
  await open('pages/moto-point/point-my-build')
  await reads(name)

  await open('pages/article-detail/point-detail?id=79')
  await tap('去打卡')
  await reads('打卡成功')
  // A tap lands in the middle of an element, so one touch on the row of stars is enough to give a
  // score.
  await front(page).locator('.stars').tap()
  await write('路很好，风很大，下次再来')
  await addFile('上传图片')
  await isStored()
  await tap('发布')
  // The visit is published as an ordinary circle post, hence this route.
  await at('pages/article-detail/circle-article')
  await reads('路很好，风很大，下次再来')
})
