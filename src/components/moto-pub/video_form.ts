import { reactive, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { showRefusal } from '@/common/refusal'
import { oneAtATime } from '@/common/throttle'
import { showLoading, showToast, usePage } from '@/runtime'
import type { Row } from '@/types/envelope'
import { usePostAttachments } from './post_attachments'

/** A short video while it is written, and what publishing asks of it. */
export function useVideoForm() {
  const page = usePage()
  const { id } = page.query
  const form = reactive({ title: '', content: '' })
  const attached = usePostAttachments('CIRCLE_VIDEO')
  /** What the tile reports; nothing has been uploaded at 0. */
  const video = reactive({ videoId: 0, coverUrl: '', progress: 0 })
  /** That of a published post. */
  const stored = shallowRef<{ videoId: number; videoUrl: string; imageUrl: string }>()

  function obstacle() {
    if (!video.progress) return '请选择一个视频上传'
    if (video.progress < 100) return '视频正在上传中'
    if (form.content.length > 140) return '正文内容不能多于140个字'
    if (form.content.length < 6) return '正文内容不能少于六个字'
  }

  const publish = oneAtATime(async () => {
    const reason = obstacle()
    if (reason) return showToast(reason)
    const done = showLoading('发布中')
    // Whoever left now would not know whether it was published.
    const release = page.onBack(() => true)
    const answer = await $openApi.motorCircle
      .pubArticleV3({
        type: 3,
        ...attached.published(),
        title: form.title,
        autoJoinCircle: true,
        videoId: video.videoId,
        contentList: [
          { context: form.content, contextClass: 1 },
          { context: video.coverUrl, contextClass: 2 },
        ],
        ...(id && { articleId: id }),
      })
      .catch(() => undefined)
    release()
    done()
    if (answer?.code !== 200) return showRefusal(answer, '发布失败，请稍后再试')
    const { articleId } = answer.data
    await page.replace('pages/article-detail/circle-short-video', { articleId, isRequest: false })
  })

  return {
    form,
    attached,
    video,
    stored,
    publish,
    /** Takes a published post. */
    edit({ title = '', content = '', videoInfo, modifyInfo, ...post }: Row) {
      Object.assign(form, { title, content })
      video.videoId = videoInfo?.videoId ?? 0
      stored.value = videoInfo
      // Of the parts only the group shows here, and it isn't sent.
      const group = { modifyItemList: [], modifyClass: modifyInfo?.modifyClass }
      return attached.edit({ ...post, modifyInfo: group })
    },
  }
}
