/*
 * Keeps a question's text, pictures and circle in one reactive form, which a published question, a
 * draft or the page's query can fill. The query's id separates the two uses: with it the question
 * is changed and its form never counts as a filled draft. Publishing checks the form, then passes
 * the question and the once-only sender to the draft, and the question's page takes the editor's
 * place.
 */
import { reactive } from 'vue'
import { $api } from '@/api/api'
import { $openApi } from '@/api/open_api'
import { textsOf } from '@/common/texts/content_blocks'
import { restorePictures, storedPicture } from '@/components/moto-upload/restore_pictures'
import { pictureFault } from '@/components/moto-upload/picture_fault'
import { emit, onReady, showToast, usePage } from '@/runtime'
import type { CirclePost } from '@/types/content'
import type { PictureEntry } from '@/types/media'
import type { CircleChoice, QuestionForm } from '@/types/post'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { sameText } from '@/common/texts/same_text'
import { loadContent } from './load_content'
import { newestOwn, publishOnce } from './publish_once'
import { useServerDraft } from './server_draft'
import { showPublished } from './show_published'

const empty = () => ({
  content: '',
  images: [] as PictureEntry[],
  circle: {} as Partial<CircleChoice>,
})

/**
 * Both edit and isSame read a stored question through this, so it is compared in the same shape in
 * which it was put into the form.
 */
const textOf = ({ articleContextList }: CirclePost) => textsOf(articleContextList).join('\n')

/** A question while it is written: its draft and its publishing. */
export function useQuestionForm() {
  const page = usePage()
  const { id, draftId, circleId, circleName } = page.query
  const form = reactive(empty())
  const leaveQuestion = useLeaveQuestion(() => form)

  const draft = useServerDraft<typeof form>({
    kind: 'CIRCLE_ISSUE',
    tab: 1,
    // A published question has no draft.
    filled: () => !id && Boolean(form.content || form.images.length || form.circle.circleId),
    build: () => ({ ...form }),
    // Fields that the draft lacks fall back to empty ones. Assigning into the form keeps the
    // reactive object that the callbacks here hold.
    restore({ content = '', images, circle }) {
      Object.assign(form, { content, images: restorePictures(images), circle: circle ?? {} })
    },
  })
  // A draft that is loaded later replaces this circle, even with an empty one.
  if (circleId) form.circle = { circleId, circleName }

  async function edit() {
    const question = await loadContent(page, () =>
      $openApi.motorIssue.getEditIssueArticle({ issueId: id! }),
    )
    if (!question) return
    const { articleImageList, linkCircle } = question
    form.content = textOf(question)
    form.images = (articleImageList ?? []).map(storedPicture)
    const { circleId, circleName } = linkCircle ?? {}
    // Both are needed: publish tests the name but sends the id.
    if (circleId && circleName) form.circle = { circleId, circleName }
    leaveQuestion.begin()
  }
  onReady(() => {
    if (id) void edit()
    if (draftId) void draft.load(draftId)
  })

  const send = publishOnce({
    key: 'issueId',
    send: $api.pushCircleIssue,
    look: newestOwn('CIRCLE_ISSUE'),
    read: (issueId) => $openApi.motorIssue.getEditIssueArticle({ issueId }),
    // String joins a list with commas, so the same pictures in another order count as different,
    // while a missing list equals an empty one.
    isSame: (question, form: QuestionForm) =>
      sameText(textOf(question), form.content) &&
      String(question.articleImageList ?? '') === String(form.imageUrlList),
  })
  async function publish() {
    const { content, images, circle } = form
    if (content.length < 6) return showToast('内容不能少于六个字')
    const fault = pictureFault(images)
    if (fault) return showToast(fault)
    if (!circle.circleName) return showToast('请选择圈子', { mask: true })
    // The issueId is present only for a published question; by this key publishOnce chooses
    // between changing and sending anew.
    const question = {
      circleId: circle.circleId!,
      content,
      imageUrlList: images.map(({ url }) => url!),
      ...(id && { issueId: id }),
    }
    await draft.publish(send, question, ({ issueId }) => {
      emit('questionsChanged')
      return showPublished(page, 'pages/article-detail/circle-issue', issueId)
    })
  }

  return { form, draft, publish }
}
