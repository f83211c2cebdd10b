import { reactive, watch } from 'vue'
import { $api } from '@/api/api'
import type { ChosenModel } from '@/catalogue'
import { useChoice } from '@/common/answer'
import { SUMMARY } from '@/common/tables/review'
import { loadPublished } from '@/components/moto-pub/load_published'
import { publishOnce } from '@/components/moto-pub/publish_once'
import { useServerDraft } from '@/components/moto-pub/server_draft'
import { showPublished } from '@/components/moto-pub/show_published'
import { onReady, openFor, usePage } from '@/runtime'
import type { Id } from '@/types/envelope'
import type { ReviewItem, ReviewRecord } from '@/types/review'
import {
  editedItems,
  publishedItems,
  scoredSides,
  textItems,
  type ScoredSide,
  type TextItem,
} from './review_items'

/** What a draft holds. */
interface ReviewForm {
  reviewInfo: {
    motorId: number
    modelId: number
    isOwner: boolean
    /** Whole months. */
    usageTime: number
    /** Yuan, for the bare vehicle. */
    price: Id | null
    /** km */
    mileage: Id | null
  }
  modelInfo: Partial<ChosenModel> & { typeName?: string }
  reviewItemList: ScoredSide[]
  reviewOtherItemList: TextItem[]
  /** yyyy-mm */
  usageTimeDate: string
}

const newInfo: ReviewForm['reviewInfo'] = {
  motorId: 0,
  modelId: 0,
  isOwner: false,
  usageTime: 0,
  price: null,
  mileage: null,
}

const month = 30 * 24 * 3_600_000
const monthText = (date: Date) =>
  `${date.getFullYear()}-${String(date.getMonth() + 1).padStart(2, '0')}`

const summaryOf = (items: ReviewItem[]) =>
  items.find(({ itemClass }) => itemClass === SUMMARY)?.contextList[0]?.context

/** A rating while it is written: its draft, and what publishing asks of it. */
export function useReviewForm() {
  const page = usePage()
  const { tmpMotorId, draftId } = page.query
  /** 0 for a new rating. */
  const reviewId = Number(page.query.id) || 0
  const form = reactive<ReviewForm>({
    reviewInfo: { ...newInfo },
    modelInfo: {},
    reviewItemList: scoredSides(),
    reviewOtherItemList: textItems(),
    usageTimeDate: '',
  })

  const draft = useServerDraft<ReviewForm>({
    kind: 'REVIEW',
    tab: 3,
    // A published rating has no draft.
    filled: () =>
      !reviewId &&
      (form.reviewItemList.some((side) => side.score || side.context || side.imageList.length) ||
        form.reviewOtherItemList.some(({ context }) => context)),
    build: () => ({ ...form }),
    restore({ reviewInfo, modelInfo, reviewItemList, reviewOtherItemList, usageTimeDate }) {
      form.reviewInfo = { ...newInfo, ...reviewInfo }
      form.modelInfo = modelInfo ?? {}
      form.reviewItemList = scoredSides(reviewItemList)
      form.reviewOtherItemList = textItems(reviewOtherItemList)
      form.usageTimeDate = usageTimeDate ?? ''
    },
  })

  function takeVersion(version: ChosenModel & { motorId?: number; motorName?: string }) {
    form.modelInfo = { ...version, typeName: version.motorName }
    form.reviewInfo.modelId = version.modelId
    form.reviewInfo.motorId = version.motorId ?? 0
  }
  const found = useChoice((motorId: Id) => $api.getMotoDataByModel({ motorId }))
  watch(found.data, (version) => {
    // The rider may have chosen another one meanwhile.
    if (form.modelInfo.modelId) return
    takeVersion({ ...version, modelImageUrl: version!.modelImage } as ChosenModel)
  })

  async function edit() {
    const review = await loadPublished(page, () => $api.getEditReviewDetail({ reviewId }))
    if (!review) return
    const { isOwner, usageTime, price, mileage, reviewItemList, motorId } = review
    if (isOwner) {
      const months = Number(usageTime ?? 0)
      const now = new Date()
      Object.assign(form.reviewInfo, { isOwner: true, usageTime: months, price, mileage })
      // Not from today's day: on the 31st a shorter month would run over into the next.
      form.usageTimeDate = monthText(new Date(now.getFullYear(), now.getMonth() - months))
    }
    const items = editedItems(reviewItemList)
    form.reviewItemList = scoredSides(items)
    form.reviewOtherItemList = textItems(items)
    void found.load(motorId)
  }

  const send = publishOnce({
    type: 'REVIEW',
    key: 'reviewId',
    send: $api.sendReview,
    read: (reviewId) => $api.getEditReviewDetail({ reviewId }),
    isSame: ({ motorId, reviewItemList }, form: ReviewRecord) =>
      Number(motorId) === form.motorId &&
      summaryOf(reviewItemList) === summaryOf(form.reviewItemList),
  })

  onReady(() => {
    if (reviewId) void edit()
    else if (draftId) void draft.load(draftId)
    else if (Number(tmpMotorId) > 0) void found.load(tmpMotorId!)
  })

  return {
    form,
    draft,
    async selectModel() {
      const query = { mode: 'selectMotor' }
      const version = await openFor('pages/moto-select/base', 'select_motor', query)
      if (version) takeVersion(version)
    },
    /** Takes the month in which the vehicle was bought. */
    confirmUsageTime(bought: Date) {
      form.reviewInfo.usageTime = Math.floor((Date.now() - bought.getTime()) / month)
      form.usageTimeDate = monthText(bought)
    },

    /** What is still wrong with the first step, in the words for the rider. */
    vehicleFault() {
      const { motorId, isOwner, mileage, price } = form.reviewInfo
      if (!motorId) return '请关联车型'
      if (!isOwner) return
      if (!Number(mileage)) return '请输入里程数'
      if (!Number(price)) return '请输入购入价格'
      if (Number(mileage) > 99_999) return '超过最大公里数限制'
      if (Number(price) > 9_999_999) return '超过最大价格限制'
    },
    ratingFault() {
      const open = form.reviewItemList.find(({ score }) => !score)
      if (open) return `请为${open.name}打分`
      const summary = form.reviewOtherItemList[0]!.context
      if (!summary) return '请输入总结内容'
      if (summary.length < 20) return '总结内容不能少于20个字～'
      const waiting = form.reviewItemList.find(({ imageList }) =>
        imageList.some(({ status }) => status !== 'success'),
      )
      if (!waiting) return
      waiting.show = true
      return `请等待${waiting.name}图片上传中...`
    },
    async publish() {
      const { motorId, modelId, isOwner, mileage, usageTime, price } = form.reviewInfo
      const published = await draft.publish((draftId) =>
        send({
          motorId,
          modelId,
          reviewItemList: publishedItems(form.reviewItemList, form.reviewOtherItemList),
          draftId,
          ...(reviewId && { reviewId }),
          ...(isOwner ? { isOwner: 1, mileage, usageTime, price } : { isOwner: 0 }),
        }),
      )
      if (published) void showPublished(page, 'pages/article-detail/review', published.reviewId)
    },
  }
}
export type ReviewFormState = ReturnType<typeof useReviewForm>
