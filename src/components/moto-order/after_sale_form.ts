/*
 * Holds the request for a refund from the order's lines in the page query to the page of the new
 * case. A form is made for each line and kept along with the buyer's contact, while a question
 * guards against leaving with unsent text or pictures. `submit` checks the forms, sends all lines
 * as one application through `apply`, which can recognise a case that the order already has, and
 * then tells the list of orders and leaves the page.
 */
import { computed, reactive } from 'vue'
import { $openApi } from '@/api/open_api'
import { askThen, whenConfirmed, useAction } from '@/common/asking/action'
import { known, mapped } from '@/common/asking/answer'
import { sum } from '@/common/texts/money'
import { readJson, readList } from '@/common/texts/read_json'
import { sendOnce } from '@/common/asking/send_once'
import { wait } from '@/common/timing/wait'
import { isMobile } from '@/components/address/address_form'
import { keepForm } from '@/common/forms/kept_form'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { pictureFault } from '@/components/moto-upload/picture_fault'
import { emit, showToast, usePage } from '@/runtime'
import type { AfterSaleContact, ReturnableLine } from '@/types/after_sale'
import type { PictureEntry } from '@/types/media'
import { learnOrder } from './order_truth'
import type { OrderInfo } from '@/types/order'
import type { RefundReason } from './refund_reasons'

const { motorOrder } = $openApi
const noPhone = '请输入正确的手机号码'

/** The request for a refund while it is written: each line with reason, text and pictures. */
export function useAfterSaleForm() {
  const page = usePage()
  const { orderNumber, orderType } = page.query
  const isService = Number(orderType) === 2
  const lines = readList<ReturnableLine>(page.query.goodsList)
  const goodsList = lines.map((line) => ({
    line,
    form: reactive({
      refoundReason: undefined as RefundReason | undefined,
      afterSaleDesc: '',
      afterSaleImages: [] as PictureEntry[],
    }),
  }))

  // Only texts and pictures count as written; a chosen reason or a changed contact is not among
  // them.
  const written = () => goodsList.map(({ form }) => [form.afterSaleDesc, form.afterSaleImages])
  const leaveQuestion = useLeaveQuestion(written, '申请还没有提交，是否确认返回？')

  const buyer = readJson<AfterSaleContact>(page.query.userInfo)
  const userInfo = reactive({
    consigneeName: buyer?.consigneeName ?? '',
    phoneNumber: buyer?.phoneNumber ?? '',
  })
  // The forms are kept by their place in the list: two lines give the keys `userInfo`, 0 and 1.
  // Another order of the lines would give a text to the wrong goods.
  keepForm(page, {
    userInfo,
    ...Object.fromEntries(goodsList.map(({ form }, index) => [index, form])),
  })
  leaveQuestion.begin()

  // A number that came with the order is sent as it came.
  const isPhoneValidate = computed(
    () => userInfo.phoneNumber === (buyer?.phoneNumber ?? '') || isMobile(userInfo.phoneNumber),
  )
  function checkPhone() {
    if (!isPhoneValidate.value) showToast(noPhone)
  }

  // Summed once, as the lines from the query don't change while the form is open.
  const refoundDetail = {
    redfoundTotal: sum(...lines.map((line) => line.allowAfterSaleTotalPrice)),
    payTotal: sum(...lines.map((line) => line.payPrice)),
    deductExpressPriceTotal: sum(...lines.map((line) => line.deductExpressPrice)),
  }

  // Answers the first fault only, in the order reason, phone, pictures. `submit` reads the name of
  // the reason without a test of its own, so it must come after this check.
  function findFault() {
    if (goodsList.some(({ form }) => !form.refoundReason)) return '请选择商品的退款原因'
    if (!isPhoneValidate.value) return noPhone
    const pictures = goodsList.flatMap(({ form }) => form.afterSaleImages)
    return pictureFault(pictures)
  }

  /** The open case of the first line; all lines are sent together, so it tells for all of them. */
  const findCase = (order: OrderInfo) => {
    const line = order.subOrderList?.find(({ orderSubId }) => orderSubId === lines[0]?.orderSubId)
    // A closed case counts as none, as does an empty number, so that goods whose case was closed
    // can be applied for again.
    return line?.afterSaleStatus === 'CLOSED' ? undefined : line?.serviceNumber || undefined
  }
  let isFormer = false
  const apply = sendOnce({
    send: motorOrder.applyAfterSales,
    look: () =>
      mapped(motorOrder.getOrderInfo({ orderNumber: orderNumber! }), (it) => ({
        case: findCase(it),
      })),
    // Only a case that wasn't there before tells that the application arrived: none before and one
    // now answers that one, while the same case both times answers nothing.
    find: (now, before) => (now.case === before.case ? undefined : now.case),
    /** Goods have one open case, whatever the rider has changed since. */
    async change(serviceNumber) {
      // Nothing is sent here: the number of the open case stands as the result, and the flag makes
      // the toast say that the earlier content holds.
      isFormer = true
      return known(serviceNumber)
    },
  })
  const submit = useAction(async (steps) => {
    const fault = findFault()
    if (fault) return showToast(fault)
    const application = {
      afterSaleSubList: goodsList.map(({ line, form }) => ({
        afterSaleDesc: form.afterSaleDesc,
        afterSaleImages: form.afterSaleImages.map(({ url }) => url!),
        afterSaleReason: form.refoundReason!.name,
        subOrderId: line.orderSubId,
        orderNumber: isService ? line.orderNumber : undefined,
      })),
      afterSaleType: 'REFUND_RETURN',
      orderNumber: orderNumber!,
      phoneNumber: userInfo.phoneNumber,
      userName: userInfo.consigneeName,
    }
    const tell = () => emit('ORDER_LIST_AFTER_SALE_APPLY', orderNumber!)
    // The list is told once the application is confirmed; otherwise the order is looked up, since
    // its state may differ from what this page assumed.
    const sent = whenConfirmed(apply(application), tell, () => void learnOrder(orderNumber!))
    await askThen(steps, sent, async (serviceNumber) => {
      leaveQuestion.begin()
      showToast(isFormer ? '已申请售后，以已提交的内容为准' : '提交成功')
      // Leaves the toast a moment before the page goes. Without a number there is no case to open,
      // so the page just closes.
      await wait(200)
      if (serviceNumber)
        await page.replace('pages/moto-order/order-aftersale-detail', { serviceNumber })
      else page.close()
    })
  })

  return { goodsList, userInfo, checkPhone, refoundDetail, submit }
}
