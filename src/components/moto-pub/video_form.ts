/*
 * Joins title, text, attachments and video into one request and sends it through publishPostOnce.
 * The film is uploaded elsewhere: this code only reads the id, cover and progress reported in
 * video, and publishing is refused until progress reaches 100. A published post fills the same
 * state through edit, while its id comes from the page's query.
 */
import { reactive, shallowRef } from 'vue'
import { askThen, useAction } from '@/common/asking/action'
import { showToast, usePage } from '@/runtime'
import type { Row } from '@/types/envelope'
import { keepForm } from '@/common/forms/kept_form'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { usePostAttachments } from './post_attachments'
import { publishPostOnce } from './publish_post'
import { showPublished } from './show_published'

/** A short video while it is written, and its publishing. */
export function useVideoForm() {
  const page = usePage()
  const { id } = page.query
  const form = reactive({ title: '', content: '' })
  const attached = usePostAttachments('CIRCLE_VIDEO')
  /** As `short-video-upload` reports it: progress is 0 without a video, 100 once it is stored. */
  const video = reactive({ videoId: 0, coverUrl: '', progress: 0 })
  /** The film of a published post. */
  const stored = shallowRef<{ videoId: number; videoUrl: string; imageUrl: string }>()
  // Percentages alone make no difference here: at 40 without an id the value is 0, and at 70 it is
  // still 0. It changes when the id arrives.
  const leaveQuestion = useLeaveQuestion(() => [form, video.progress > 0 && video.videoId])
  // The video is not among the parts handed over to be kept.
  keepForm(page, { form, attached: attached.state })
  leaveQuestion.begin()

  // Answers the first hindrance, or nothing when the post can go out. Texts of 6 up to 140
  // characters pass, both ends included.
  function obstacle() {
    if (!video.progress) return '请选择一个视频上传'
    if (video.progress < 100) return '视频正在上传中'
    if (form.content.length > 140) return '正文内容不能多于140个字'
    if (form.content.length < 6) return '正文内容不能少于六个字'
  }

  const send = publishPostOnce('CIRCLE_VIDEO')
  const publish = useAction(
    async (steps) => {
      const reason = obstacle()
      if (reason) return showToast(reason)
      await askThen(
        steps,
        send({
          type: 3,
          ...attached.forPublishing(),
          title: form.title,
          autoJoinCircle: true,
          videoId: video.videoId,
          contentList: [
            { context: form.content, contextClass: 1 },
            { context: video.coverUrl, contextClass: 2 },
          ],
          ...(id && { articleId: id }),
        }),
        ({ articleId }) =>
          showPublished(page, 'pages/article-detail/circle-short-video', articleId, {
            articleId,
            isRequest: false,
          }),
        '发布失败，请稍后再试',
      )
    },
    { text: '发布中' },
  )

  return {
    form,
    attached,
    video,
    stored,
    publish,
    /** Fills in a published post. */
    edit({ title = '', content = '', videoInfo, modifyInfo, ...post }: Row) {
      Object.assign(form, { title, content })
      video.videoId = videoInfo?.videoId ?? 0
      // The film is on the server already, so 100 lets obstacle pass it without a new upload.
      // Without videoInfo the rider has to choose one.
      video.progress = videoInfo ? 100 : 0
      stored.value = videoInfo
      // A short video has a modification group but no list of parts.
      const group = { modifyItemList: [], modifyClass: modifyInfo?.modifyClass }
      attached.edit({ ...post, modifyInfo: group })
      // Begins anew after the fields are filled, since the first call saw an empty form.
      leaveQuestion.begin()
    },
  }
}
