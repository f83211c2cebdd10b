/*
 * Turns the status of an after-sale case into what the rider reads: a short text for the list of
 * orders and a row of steps for the page of the case. The table holds both by the server's status,
 * and `stepsOf` picks a course from it, or one of the two constants before it, and marks how far
 * the case has come. The rows are built anew at a call, so the shared table stays as it is.
 */
import type { ShopAddress } from '@/types/after_sale'

interface Course {
  steps: string[]
  /** Index of the step that the case has reached. */
  current: number
  note?: string
  /** The shop's words stand below the step of its refusal. */
  refusedAt?: number
}

interface AfterSaleState {
  /** In the list of orders. */
  card: string
  isCancellable?: boolean
  course?: Course
}

/**
 * Also the course of a state that has none in the table, such as WAIT_SELLER_AGREE, and of a
 * status that the table lacks.
 */
const newCase: Course = {
  steps: ['待商家审核', '退回商品', '商家收货', '退款成功'],
  current: 0,
  note: '审核时间最长为48 小时，超时自动通过申请',
}
const refundAlone: Course = {
  steps: ['待商家审核', '退款成功'],
  current: 0,
  note: '超时自动通过申请',
}

export const afterSaleStates: Record<string, AfterSaleState> = {
  WAIT_SELLER_AGREE: { card: '待商家审核', isCancellable: true },
  SELLER_DISAGREE: { card: '审核未通过' },
  WAIT_BUYER_RETURN_GOODS: {
    card: '待填写退货信息',
    isCancellable: true,
    course: {
      steps: ['商家处理', '等待填写退货信息', '商家收货', '退款成功'],
      current: 1,
      note: '请在7天内填写退货信息，超时自动取消',
    },
  },
  WAIT_SELLER_CONFIRM_GOODS: {
    card: '等待商家收货',
    course: {
      steps: ['商家处理', '退回商品', '等待商家收货', '退款成功'],
      current: 2,
      note: '商家若超过剩余时间还未收货,将自动进入下一流程',
    },
  },
  SELLER_REFUSE_BUYER: {
    card: '商家拒绝售后',
    course: {
      steps: [
        '商家处理',
        '退回商品',
        '商家已验货',
        '商家拒绝售后,等待商家寄回商品',
        '等待买家收货',
        '售后关闭',
      ],
      current: 3,
      refusedAt: 3,
    },
  },
  WAIT_SELLER_DELIVER_GOODS: {
    card: '商家退回商品',
    course: {
      steps: [
        '商家处理',
        '退回商品',
        '商家已验货',
        '商家拒绝售后',
        '商家退回商品,等待买家收货',
        '售后关闭',
      ],
      current: 4,
      refusedAt: 3,
    },
  },
  SUCCESS: { card: '退款成功' },
  CLOSED: { card: '售后关闭' },
}

/** The steps of a case as its page shows them. */
export function stepsOf(status = '', type = '', rejectRemark = '') {
  const isRefundAlone = type === 'NO_EXPRESS_ONLY_REFUND'
  // The type goes before the status: a refund without goods has no step for a return, whatever the
  // table says.
  const course = isRefundAlone ? refundAlone : (afterSaleStates[status]?.course ?? newCase)
  const { steps, current, note = '', refusedAt } = course
  const refusal = rejectRemark && `说明: ${rejectRemark}`
  function subTitleOf(step: number) {
    // Comes before the test for the current step, since both can be the same: SELLER_REFUSE_BUYER
    // has 3 for both. Without a remark the text is empty, with no lone label.
    if (step === refusedAt) return refusal
    return step === current ? note : ''
  }
  // With `current` 1 of four steps, step 0 is done, step 1 is current and has the note, and steps
  // 2 and 3 are neither.
  return steps.map((title, step) => ({
    title,
    subTitle: subTitleOf(step),
    isDone: step < current,
    isCurrent: step === current,
  }))
}

export const placeText = ({ province, city, district, address }: ShopAddress) =>
  [province, city, district, address].join('')
