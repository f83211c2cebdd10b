import { createApp, h, ref } from 'vue'
import { expect, test, vi } from 'vitest'
import { useImageShare } from '@/common/user_operate/image-share'
import { answer } from '@/platform/dev/ask'
import { openPage, relaunch, stackRoutes, topPage } from '@/runtime'
import { setPages } from '@/runtime/page_files'
import { pageKey } from '@/runtime/page'

async function open() {
  setPages(async () => ({ default: {} }))
  await relaunch()
  const page = await openPage('pages/moto-lib/model-image-share')
  const poster = ref<HTMLElement | null>(null)
  let share!: ReturnType<typeof useImageShare>
  const root = document.body.appendChild(document.createElement('div'))
  createApp({
    setup() {
      share = useImageShare(() => poster.value)
      return () => h('div', { ref: poster, style: 'width:30px;height:20px;background:red' }, 'A')
    },
  })
    .provide(pageKey, page)
    .mount(root)
  return { share, poster }
}

test('a poster becomes a picture, and its page closes once WeChat has answered', async () => {
  const { share } = await open()
  const drawn = share.drawPoster()
  expect(topPage()!.waits).toEqual([{ text: '正在生成图片' }])
  await drawn
  expect(share.posterUrl.value).toMatch(/^data:image\/png;base64,/)
  expect([share.showPopup.value, topPage()!.waits.length]).toEqual([true, 0])

  answer('wechatShare', 'cancel')
  share.share('wx')
  await vi.waitUntil(() => stackRoutes().length === 0)
  answer('wechatShare')
})

test('a poster that can not be drawn can be tried again', async () => {
  const { share, poster } = await open()
  const element = poster.value
  poster.value = null
  const drawn = share.drawPoster()
  const { questions } = await import('@/runtime/feedback')
  const [question] = await vi.waitUntil(() => [...questions.values()].find((all) => all.length))
  expect(question).toMatchObject({
    modal: { title: '提示', content: '【生成图片失败，请重试】' },
  })
  expect(share.showPopup.value).toBe(false)
  poster.value = element
  question!.answer(true)
  await drawn
  expect(share.showPopup.value).toBe(true)
})
