/*
 * Keeps a vehicle rating in one form, from the choice of the vehicle to the finished review. A
 * published rating, a draft or a given version fills it, and the first of these that the query
 * names wins. The caller is handed vehicleFault and ratingFault to check the two steps; publish
 * does not run them itself. It turns the form into a record and sends that through the draft and
 * publishOnce, after which the review's page replaces the editor.
 */
import { reactive, ref, watch } from 'vue'
import { $api } from '@/api/api'
import type { ChosenModel } from '@/catalogue'
import { useChoice } from '@/common/asking/answer'
import { SUMMARY } from '@/common/tables/review'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { loadContent } from '@/components/moto-pub/load_content'
import { sameText } from '@/common/texts/same_text'
import { newestOwn, publishOnce } from '@/components/moto-pub/publish_once'
import { useServerDraft } from '@/components/moto-pub/server_draft'
import { showPublished } from '@/components/moto-pub/show_published'
import { pictureFault } from '@/components/moto-upload/picture_fault'
import { now } from '@/platform/clock'
import { onReady, openFor, usePage } from '@/runtime'
import type { Id } from '@/types/envelope'
import type { ReviewItem, ReviewRecord } from '@/types/review'
import {
  draftItems,
  publishedItems,
  scoredSides,
  textItems,
  type ScoredSide,
  type TextItem,
} from './review_items'

/** The content of a draft. */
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
  /**
   * What is known of the chosen version. The ids that are sent stand in reviewInfo, so takeVersion
   * has to set both.
   */
  modelInfo: Partial<ChosenModel> & { typeName?: string }
  reviewItemList: ScoredSide[]
  reviewOtherItemList: TextItem[]
  /** yyyy-mm */
  usageTimeDate: string
}

/**
 * Spread into a new object at each use, so the form's changes never reach these defaults.
 */
const newInfo: ReviewForm['reviewInfo'] = {
  motorId: 0,
  modelId: 0,
  isOwner: false,
  usageTime: 0,
  price: null,
  mileage: null,
}

/**
 * A month counts as 30 days here, so 365 days make 12 whole months.
 */
const monthLength = 30 * 24 * 3_600_000
const monthText = (date: Date) =>
  `${date.getFullYear()}-${String(date.getMonth() + 1).padStart(2, '0')}`

/**
 * Nothing when the rating has no summary. Stored and sent ratings are both read through this when
 * they are compared.
 */
const summaryOf = (items: ReviewItem[] = []) =>
  items.find(({ itemClass }) => itemClass === SUMMARY)?.contextList?.[0]?.context

/** A rating while it is written: its form, its draft and the way out. */
export function useReviewForm() {
  const page = usePage()
  const { tmpMotorId, draftId } = page.query
  /** The published rating that is changed here; 0 for a new one. */
  const reviewId = Number(page.query.id) || 0
  const form = reactive<ReviewForm>({
    reviewInfo: { ...newInfo },
    modelInfo: {},
    reviewItemList: scoredSides(),
    reviewOtherItemList: textItems(),
    usageTimeDate: '',
  })

  const step = ref(0)

  // Built afresh from the form at each call, for the question on leaving as well as for
  // publishing.
  const rating = () => publishedItems(form.reviewItemList, form.reviewOtherItemList)
  const leaveQuestion = useLeaveQuestion(() => [rating(), form.reviewInfo])

  onReady(() => {
    if (reviewId) void loadReview()
    else if (draftId) void draft.load(draftId)
    else if (Number(tmpMotorId) > 0) void givenVersion.load(tmpMotorId!)
  })

  // Choosing a vehicle or ticking ownership is not enough for a draft; it takes a price, a
  // mileage, a score, a text or a picture.
  function isWritten() {
    const { reviewInfo, reviewItemList, reviewOtherItemList } = form
    return (
      Boolean(reviewInfo.price || reviewInfo.mileage) ||
      reviewItemList.some((side) => side.score || side.context || side.imageList.length) ||
      reviewOtherItemList.some((item) => item.context)
    )
  }
  const draft = useServerDraft<ReviewForm>({
    kind: 'REVIEW',
    tab: 3,
    // A published rating has no draft.
    filled: () => !reviewId && isWritten(),
    // A shallow copy: the objects inside are still the form's own.
    build: () => ({ ...form }),
    step,
    restore({ reviewInfo, modelInfo, reviewItemList, reviewOtherItemList, usageTimeDate }) {
      // The defaults come first, so fields that an incomplete draft lacks still get a value.
      form.reviewInfo = { ...newInfo, ...reviewInfo }
      form.modelInfo = modelInfo ?? {}
      form.reviewItemList = scoredSides(reviewItemList)
      form.reviewOtherItemList = textItems(reviewOtherItemList)
      form.usageTimeDate = usageTimeDate ?? ''
    },
  })

  async function loadReview() {
    const review = await loadContent(page, () => $api.getEditReviewDetail({ reviewId }))
    if (!review) return
    if (review.isOwner) {
      const { price = null, mileage = null } = review
      const usageTime = Number(review.usageTime ?? 0)
      form.reviewInfo = { ...form.reviewInfo, isOwner: true, usageTime, price, mileage }
      // Counted from the first of the month: on the 31st a shorter month would run into the next.
      const today = new Date(now())
      // Date takes months below zero: 14 months before March 2025 is month 2 - 14 = -12 of 2025,
      // which is January 2024.
      form.usageTimeDate = monthText(new Date(today.getFullYear(), today.getMonth() - usageTime))
    }
    // One converted list serves both calls, for the scored sides and for the texts.
    const items = draftItems(review.reviewItemList ?? [])
    form.reviewItemList = scoredSides(items)
    form.reviewOtherItemList = textItems(items)
    leaveQuestion.begin()
    // The rating's vehicle enters the form only through this answer. Until then motorId stays 0,
    // and vehicleFault asks for a vehicle.
    void givenVersion.load(review.motorId)
  }

  /** The version that the page was opened with, or that a published rating is about. */
  const givenVersion = useChoice((motorId: Id) => $api.getMotoDataByModel({ motorId }))
  watch(givenVersion.data, (version) => {
    // The rider may have picked a version while the request was running, or a draft may have
    // brought one; that choice stays.
    const hasChosen = Boolean(form.modelInfo.modelId)
    if (hasChosen) return
    const take = () =>
      takeVersion({ ...version, modelImageUrl: version!.modelImage } as ChosenModel)
    // A new rating is kept as a draft, so there is no question.
    if (reviewId) leaveQuestion.fill(take)
    else take()
  })
  // Coming back without a version leaves the present vehicle as it is.
  async function selectModel() {
    const query = { mode: 'selectMotor' }
    const version = await openFor('pages/moto-select/base', 'select_motor', query)
    if (version) takeVersion(version)
  }
  function takeVersion(version: ChosenModel & { motorId?: number; motorName?: string }) {
    form.modelInfo = { ...version, typeName: version.motorName }
    form.reviewInfo.modelId = version.modelId
    // A version without a motorId gives 0, which vehicleFault reports as no vehicle.
    form.reviewInfo.motorId = version.motorId ?? 0
  }

  /** Takes the month in which the vehicle was bought. */
  function confirmUsageTime(bought: Date) {
    // Only full months count: 100 days give 3, and 29 days give 0.
    form.reviewInfo.usageTime = Math.floor((now() - bought.getTime()) / monthLength)
    form.usageTimeDate = monthText(bought)
  }

  /** The notice about the first fault in the first step. */
  function vehicleFault() {
    const { motorId, isOwner, mileage, price } = form.reviewInfo
    if (!motorId) return '请关联车型'
    // Mileage and price are asked of owners only. Below, an empty entry and a 0 are both refused,
    // and the limits themselves still pass: 99,999 km is accepted.
    if (!isOwner) return
    if (!Number(mileage)) return '请输入里程数'
    if (!Number(price)) return '请输入购入价格'
    if (Number(mileage) > 99_999) return '超过最大公里数限制'
    if (Number(price) > 9_999_999) return '超过最大价格限制'
  }
  /** The same for the second step; opens the side whose pictures are still on their way. */
  function ratingFault() {
    // A score of 0 means that the side has not been rated yet.
    const unscored = form.reviewItemList.find(({ score }) => !score)
    if (unscored) return `请为${unscored.name}打分`
    // Relies on textItems putting the summary first in its list.
    const summary = form.reviewOtherItemList[0]!.context
    if (!summary) return '请输入总结内容'
    if (summary.length < 20) return '总结内容不能少于20个字～'
    for (const side of form.reviewItemList) {
      const fault = pictureFault(side.imageList, `请等待${side.name}图片上传中...`)
      if (!fault) continue
      side.show = true
      return fault
    }
  }

  const send = publishOnce({
    key: 'reviewId',
    send: $api.sendReview,
    look: newestOwn('REVIEW'),
    read: (reviewId) => $api.getEditReviewDetail({ reviewId }),
    // The same vehicle and the same summary are enough; scores, pictures and the other texts are
    // not compared.
    isSame: (stored, sent: ReviewRecord) =>
      Number(stored.motorId) === sent.motorId &&
      sameText(summaryOf(stored.reviewItemList), summaryOf(sent.reviewItemList)),
  })
  async function publish() {
    const { motorId, modelId, isOwner, mileage, usageTime, price } = form.reviewInfo
    // Mileage, price and time of use typed before the rider unticked ownership stay in the form
    // but are not sent.
    const ownership = isOwner
      ? { isOwner: 1 as const, mileage, usageTime, price }
      : { isOwner: 0 as const }
    // For a new rating the reviewId is undefined, so publishOnce sends it as new content instead
    // of a change.
    const review = {
      motorId,
      modelId,
      reviewItemList: rating(),
      reviewId: reviewId || undefined,
      ...ownership,
    }
    await draft.publish(send, review, (sent) =>
      showPublished(page, 'pages/article-detail/review', sent.reviewId),
    )
  }

  return { form, step, draft, selectModel, confirmUsageTime, vehicleFault, ratingFault, publish }
}
export type ReviewEditor = ReturnType<typeof useReviewForm>
