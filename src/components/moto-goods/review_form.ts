import { reactive, ref } from 'vue'
import { $openApi } from '@/api/open_api'
import { askThen, whenConfirmed, useAction } from '@/common/asking/action'
import { readJson } from '@/common/texts/read_json'
import { doOnce } from '@/common/asking/do_once'
import { keepForm } from '@/common/forms/kept_form'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { wait } from '@/common/timing/wait'
import { learnOrder } from '@/components/moto-order/order_truth'
import { pictureFault } from '@/components/moto-upload/picture_fault'
import { emit, showToast, usePage } from '@/runtime'
import type { PictureEntry } from '@/types/media'
import type { OrderReviewForm, SubOrder } from '@/types/order'

/** The goods line of an order, as its page hands it over. */
type ReviewedLine = Partial<SubOrder> & { orderNumber?: string }

/** The review of a goods line while it is written. */
export function useReviewForm() {
  const page = usePage()
  const goods = readJson<ReviewedLine>(page.query.orderInfo) ?? {}
  const { orderNumber, orderSubId = '' } = goods
  const postData = reactive({ content: '', imageList: [] as PictureEntry[], isShareCircle: true })
  const stars = ref(0)
  const written = () => [postData.content, postData.imageList.length]
  const leaveQuestion = useLeaveQuestion(written, '评价还没有发布，是否确认返回？')
  keepForm(page, { postData, stars })
  leaveQuestion.begin()

  /** The notice about the first entry that is missing. */
  function findFault() {
    const { content, imageList, isShareCircle } = postData
    if (!stars.value) return '请对这款商品评个分吧'
    if (!isShareCircle) return
    if (!imageList.length) return '至少上传一张图片'
    const pictures = pictureFault(imageList)
    if (pictures) return pictures
    if (!content) return '说说你的使用感受吧'
    if (content.length < 6) return '至少评价6个字以上哦'
  }

  /** Text and pictures are for the circle alone. */
  function formToSend(): OrderReviewForm {
    const { content, imageList, isShareCircle } = postData
    return {
      orderNumber,
      orderSubId,
      score: stars.value * 2,
      isShareCircle,
      content: isShareCircle ? content : undefined,
      imageUrlList: isShareCircle ? imageList.map(({ url }) => url!) : [],
    }
  }

  const { getOrderInfo, pubOrderReview } = $openApi.motorOrder
  /** Whether the order has a review of this line. */
  async function hasReview() {
    if (!orderNumber) return false
    const order = await getOrderInfo({ orderNumber }).catch(() => undefined)
    return !!order?.data?.subOrderList?.some(
      (line) => line.orderSubId === orderSubId && line.reviewStatus === 1,
    )
  }
  const publish = doOnce(pubOrderReview, hasReview)
  const submit = useAction(
    async (steps) => {
      const fault = findFault()
      if (fault) return showToast(fault, { mask: true })
      const tell = () => emit('ORDER_LIST_REVIEW_PUB', orderNumber ?? '', orderSubId)
      // A refusal may mean that he has reviewed it, or deleted the order, on another phone.
      const learn = () => void (orderNumber && learnOrder(orderNumber))
      const sent = whenConfirmed(publish(formToSend()), tell, learn)
      const show = async ({ isFormer }: { isFormer: boolean }) => {
        leaveQuestion.begin()
        const text = isFormer ? '该商品已评价，以已发布的内容为准' : '发布成功'
        showToast(text, { duration: 2000 })
        await wait(1000)
        page.close()
      }
      await askThen(steps, sent, show, '发布失败，请稍后再试')
    },
    { text: '发布中' },
  )

  return { goods, postData, stars, submit }
}
