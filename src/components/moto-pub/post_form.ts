/*
 * Keeps the title, text and pictures of a short post together with its attachments, saves them as
 * a draft and publishes them. An `id` in the page's query marks a post that is already published:
 * it then has no draft, and its id is sent with the changes. `body` gives draft and publication
 * the same shape, but only stored pictures go into the draft. `restore` therefore has to merge a
 * draft with the uploads still on the screen.
 */
import { reactive } from 'vue'
import { pictureFault } from '@/components/moto-upload/picture_fault'
import { now } from '@/platform/clock'
import { showToast, usePage } from '@/runtime'
import type { ArticleContext } from '@/types/content'
import type { Row } from '@/types/envelope'
import type { SortedPicture } from '@/types/media'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { usePostAttachments } from './post_attachments'
import { MODIFICATION } from './post_classes'
import { publishPostOnce } from './publish_post'
import { useServerDraft } from './server_draft'
import { showPublished } from './show_published'

/**
 * For addresses that are already stored. Adding the index keeps the ids apart within one call:
 * three pictures made at 1000 get 1000, 1001 and 1002.
 */
const toPictures = (urls: string[]) =>
  urls.map((url, index): SortedPicture => ({ id: now() + index, url, status: 'success' }))

/** A post while it is written: its draft and its publishing. */
export function usePostForm() {
  const page = usePage()
  const { id } = page.query
  const form = reactive({ title: '', content: '', images: [] as SortedPicture[] })
  const attached = usePostAttachments('CIRCLE')

  const uploaded = () => form.images.filter(({ status }) => status === 'success')
  // The text is one block of class 1 in front of the pictures, which are of class 2. `restore`
  // tells them apart by these numbers.
  const body = (pictures: ArticleContext[]) => ({
    type: 1,
    title: form.title,
    contentList: [{ contextClass: 1, context: form.content }, ...pictures],
    autoJoinCircle: true,
  })

  // Takes the pictures whatever their status, so `publish` checks them before it calls this.
  const post = () => ({
    ...body(form.images.map(({ url }) => ({ contextClass: 2, context: url }))),
    ...attached.forPublishing(),
    ...(id && { articleId: id }),
  })
  const leaveQuestion = useLeaveQuestion(post)

  const draft = useServerDraft<Row>({
    kind: 'CIRCLE',
    tab: 0,
    // A published post has no draft.
    filled: () =>
      !id && Boolean(form.title || form.content || uploaded().length || attached.isFilled()),
    isUploading: () => !id && form.images.some(({ status }) => status === 'uploading'),
    // The pictures' ids are saved too, so that `restore` gives each picture the id it had.
    build: () => ({
      ...body(uploaded().map(({ id, url }) => ({ contextClass: 2, context: url, id }))),
      ...attached.forDraft(),
    }),
    restore({ title = '', contentList = [], ...more }) {
      const blocks: Row[] = contentList.filter((block?: Row) => block?.context)
      form.title = title
      form.content = blocks.find(({ contextClass }) => contextClass === 1)?.context ?? ''
      const images = blocks
        .filter(({ contextClass }) => contextClass === 2)
        .map(({ id, context }): SortedPicture => ({ id, url: context, status: 'success' }))
      // Those that aren't stored yet are in no draft, and keep their places.
      for (const [place, picture] of form.images.entries())
        if (picture.status !== 'success') images.splice(place, 0, picture)
      // With A, B and C on the screen, B still uploading and A and C in the draft, B is put back
      // at index 1. The loop goes from low places to high ones, so each insertion finds the
      // earlier ones done. A place beyond the end appends the picture.
      form.images = images
      attached.restore(more)
    },
  })

  const send = publishPostOnce('CIRCLE')
  async function publish() {
    const { content, images } = form
    // Both limits are inclusive: 6 and 2000 pass. A missing title is no obstacle here, unlike in a
    // long post.
    if (content.length < 6) return showToast('正文内容不能少于六个字')
    if (content.length > 2000) return showToast('正文内容不能多于2000个字')
    const fault = pictureFault(images)
    if (fault) return showToast(fault)
    if (!images.length) return showToast('请上传至少一张图片')
    const { articleClassObj, modifyInfo } = attached.state
    // A class can be chosen without a group, so the group is asked for here, and only for
    // modification posts.
    if (articleClassObj?.articleClass === MODIFICATION && !modifyInfo.modifyClass)
      return showToast('请选择改装分组')
    await draft.publish(send, post(), ({ articleId }) =>
      showPublished(page, 'pages/article-detail/circle-article', articleId),
    )
  }

  return {
    form,
    attached,
    draft,
    publish,
    /** Puts pictures in front of the others, the last one first. */
    addPictures(urls: string[]) {
      // Given a and b while x is there, the result is b, a, x.
      form.images = [...toPictures(urls).toReversed(), ...form.images]
    },
    /** Fills in a published post. */
    edit({ title, content, imageUrlList, ...more }: Row) {
      form.title = title ?? ''
      form.content = content ?? ''
      form.images = toPictures(imageUrlList ?? [])
      attached.edit(more)
      // Comes last, when title, text, pictures and attachments are all filled in.
      leaveQuestion.begin()
    },
  }
}
