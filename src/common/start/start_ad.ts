import { $api } from '@/api/api'
import { now } from '@/platform/clock'
import { download } from '@/platform/files'
import { openPage, storage, topPage } from '@/runtime'
import { adFreePages } from './page_black_list'
import { wait } from '../timing/wait'

let allowed = true

export const isAdAllowed = () => allowed

/** Keeps the start-up ad away while a push, a shared link or a share code opens something. */
export function closeAd() {
  allowed = false
  setTimeout(() => (allowed = true), 10_000)
}

const adInterval = 3 * 3_600_000

const adWelcome = () => allowed && !adFreePages.some((route) => route === topPage()?.route)

/** The start-up ad: one time in three, three hours apart, never over a page that it would disturb. */
export async function openAd() {
  if (!adWelcome()) return
  if (Math.random() >= 1 / 3) return console.log('不弹广告，原因：随机不弹')
  const started = now()
  if (started - (storage.get('LAST_AD_TIME') ?? 0) < adInterval)
    return console.log('不弹广告，原因：时间小于3小时间隔')
  await wait(50)
  console.log('开始弹广告')
  try {
    const { code, data } = await $api.getAppAd()
    if (code !== 200 || !data) return
    const adImageUrl = URL.createObjectURL(await download(data.imageUrl))
    console.log('下载ad图片成功')
    // Request and download took their time: somebody may be typing a code by now.
    if (!adWelcome()) return URL.revokeObjectURL(adImageUrl)
    storage.set('LAST_AD_TIME', started)
    const page = await openPage(
      'pages/common/ad',
      {},
      {
        animation: 'pop-in',
        data: { articleId: data.linkId, articleType: data.type, adImageUrl },
      },
    )
    void page.gone.then(() => URL.revokeObjectURL(adImageUrl))
  } catch (error) {
    console.log('no ad', error)
  }
}
