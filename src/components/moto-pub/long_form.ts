/*
 * Joins the blocks of a long post, its title and its attachments into one form. `content` is the
 * common base of what is saved and what is published: the draft keeps blocks that are still empty,
 * while `post` leaves them out. Publishing first asks `refusal` and then hands the finished post
 * to the draft, which sends it. For a post that `published` already answers, the draft counts as
 * unfilled, and the article's id goes along.
 */
import { computed, reactive, toRefs, watch } from 'vue'
import { pictureFault } from '@/components/moto-upload/picture_fault'
import { showToast, usePage } from '@/runtime'
import type { Row } from '@/types/envelope'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { isPicture, isText } from './long_blocks'
import { useLongBody } from './long_body'
import { usePostAttachments } from './post_attachments'
import { selectClassText } from './post_classes'
import { publishPostOnce } from './publish_post'
import { useServerDraft } from './server_draft'
import { showPublished } from './show_published'

/** A long post while it is written: its draft and its publishing. */
export function useLongForm(published: () => Row | undefined) {
  const page = usePage()
  const form = reactive({ title: '' })
  const body = useLongBody()
  const { contents } = body
  const attached = usePostAttachments('CIRCLE_BIG_ARTICLE')

  const texts = computed(() => contents.value.filter((block) => isText(block) && block.context))
  const pictures = computed(() => contents.value.filter(isPicture))
  const content = () => ({
    type: 2,
    contentList: contents.value,
    title: form.title.trim(),
    autoJoinCircle: true,
  })

  watch(
    () => attached.state.articleClassObj?.articleClass,
    (chosen) => {
      // Choosing class 1005 puts its three headings into the first text block, as long as no text
      // block has content. The headings then count as text themselves, so a change to class 1006
      // leaves them standing. A class without a template, such as 1001, changes nothing.
      const template = chosen && selectClassText[chosen]
      const paragraph = contents.value.find(isText)
      if (template && paragraph && !texts.value.length) paragraph.context = template
    },
  )

  // The filtered `contentList` must come after `...content()`, whose full list it overrides.
  const post = () => ({
    ...content(),
    contentList: contents.value.filter(({ context }) => context),
    ...attached.forPublishing(),
    ...(published() && { articleId: published()!.articleId }),
  })
  const leaveQuestion = useLeaveQuestion(post)

  const draft = useServerDraft<Row>({
    kind: 'CIRCLE_BIG_ARTICLE',
    tab: 0,
    // One empty block, with which the editor starts, is not worth a draft. Two blocks are, even if
    // both are empty.
    filled: () =>
      !published() &&
      Boolean(
        form.title.trim() ||
        contents.value[0]?.context ||
        contents.value.length > 1 ||
        attached.isFilled(),
      ),
    isUploading: () => !published() && body.isUploading(),
    build: () => ({ ...content(), ...attached.forDraft() }),
    restore({ title = '', contentList, ...more }) {
      // A draft lacks the space before the word that he types next.
      if (title !== form.title.trim()) form.title = title
      body.restore(contentList)
      attached.restore(more)
    },
  })

  // Answers the first reason against publishing, or something falsy when there is none. The text
  // limit holds for each paragraph: two of 1500 pass, one of 2001 doesn't.
  function refusal() {
    if (!form.title.trim()) return '请输入标题'
    if (!pictures.value.length) return '请上传至少一张图片'
    if (!texts.value.length) return '请上传至少一段文本描述'
    if (texts.value.some(({ context }) => context.length > 2000)) return '每段文本字数不能多于2000'
    return pictureFault(pictures.value)
  }

  const send = publishPostOnce('CIRCLE')
  async function publish() {
    const reason = refusal()
    if (reason) return showToast(reason, { duration: 1000 })
    await draft.publish(send, post(), ({ articleId }) =>
      showPublished(page, 'pages/article-detail/circle-article-big', articleId),
    )
  }

  return {
    ...toRefs(form),
    body,
    texts,
    pictures,
    attached,
    draft,
    publish,
    /** Fills in a published post. */
    edit({ title, articleContextList, ...more }: Row) {
      form.title = title ?? ''
      const blocks: Row[] = articleContextList ?? []
      // The status has to be set here: without 'success', `body.restore` would take the pictures
      // for uploads that never ended and empty their addresses.
      body.restore(blocks.map((block) => ({ ...block, id: block.contextId, status: 'success' })))
      attached.edit(more)
      leaveQuestion.begin()
    },
  }
}
