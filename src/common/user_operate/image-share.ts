/*
 * Draws a part of the page as a PNG and offers four things to do with it: two WeChat scenes, a
 * post of one's own, and the album. `drawPoster` must have succeeded first, since the others read
 * the address it leaves in `posterUrl`. The picture and the popup are shown only after that.
 */
import { onScopeDispose, ref } from 'vue'
import { uploadFilePromise } from '@/api/upload'
import { saveToAlbum } from '@/platform/media'
import { shareToWechat } from '@/platform/share'
import {
  openPage,
  showLoading,
  showModal,
  showToast,
  system,
  tellMissing,
  usePage,
} from '@/runtime'
import { asMember } from '../as_member'
import { useAction } from '../asking/action'
import { wait } from '../timing/wait'
import { answeredSoon, type WechatScene } from './share'

const shareList = [
  { key: 'wx', name: '微信', image: '/static/icons/d2.png' },
  { key: 'wxMoments', name: '朋友圈', image: '/static/icons/d1.png' },
  { key: 'circle', name: '发布动态', icon: '\ue64e' },
  { key: 'save', name: '保存图片', icon: '\ue73b' },
] as const

/**
 * Derived from the list, so a new entry there won't compile until `actions` has a function for it.
 */
type Key = (typeof shareList)[number]['key']

/**
 * Makes a picture of a part of the page and shares it. Pictures of other hosts must stand in it as
 * data addresses (`dataUrl` of the platform).
 */
export function useImageShare(poster: () => HTMLElement | null) {
  const page = usePage()
  const posterUrl = ref('')
  const showImage = ref(false)
  const showPopup = ref(false)
  // Closes the loading notice now open. It is replaced with each drawing, which is why the scope's
  // end calls it through an arrow function, not the first value.
  let done = () => {}
  onScopeDispose(() => done())

  /** Draws the poster once its pictures are `prepared`. */
  async function drawPoster(prepared?: Promise<unknown>): Promise<void> {
    // Emptied first, so that a failed drawing doesn't leave the previous picture behind.
    posterUrl.value = ''
    done = showLoading('正在生成图片')
    try {
      await prepared
      const { toPng } = await import('html-to-image')
      await wait(500)
      // WebKit leaves out pictures when it draws for the first time.
      if (system.platform === 'ios') await toPng(poster()!)
      posterUrl.value = await toPng(poster()!)
      await wait(200)
      done()
      showImage.value = true
      showPopup.value = true
    } catch {
      done()
      const question = { title: '提示', content: '【生成图片失败，请重试】' }
      // The retry leaves out `prepared`: a promise that has rejected would reject again each time.
      // Declining closes the page.
      if (await showModal(question, page)) return drawPoster()
      page.close()
    }
  }

  const shareWeixin = useAction(async (_, scene: WechatScene) => {
    const shared = shareToWechat({ scene, type: 'picture', imageUrl: posterUrl.value })
    // Not tied to the five seconds below: the page closes when the share ends, however late,
    // unless `tellMissing` has dealt with the result.
    const ended = shared.then((result) => {
      if (!tellMissing(result)) page.close()
    })
    await answeredSoon(ended)
  })

  const publish = useAction(
    async ({ wait }) => {
      // This `wait` is the action's own and hides the imported timer of the same name. Without an
      // address no page opens.
      const imageUrl = await wait(uploadFilePromise(posterUrl.value, '上传失败'))
      if (!imageUrl) return
      void openPage('pages/article-pub/circle-article', { imageUrl })
    },
    { text: '上传中...' },
  )

  const downloadImage = useAction(async ({ wait }) => {
    const { ok } = await wait(saveToAlbum(posterUrl.value))
    if (ok) showToast('保存图片成功')
  })

  const actions: Record<Key, () => unknown> = {
    wx: () => shareWeixin('WXSceneSession'),
    wxMoments: () => shareWeixin('WXSceneTimeline'),
    // Posting goes through `asMember`; the other ways don't.
    circle: () => asMember(publish),
    save: downloadImage,
  }

  return {
    posterUrl,
    showImage,
    showPopup,
    shareList,
    drawPoster,
    share: (key: Key) => void actions[key](),
    downloadImage,
  }
}
