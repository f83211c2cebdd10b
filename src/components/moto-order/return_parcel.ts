/*
 * Holds the form for the parcel of an after-sale case: a tracking number and an express company.
 * Both start from the expressInfo of the page's query, if it names them, and change by typing or
 * on the company page. submit checks them, sends them with the serviceNumber of the query, tells
 * the app by event and closes the page.
 */
import { ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { askThen, whenConfirmed, useAction } from '@/common/asking/action'
import { readJson } from '@/common/texts/read_json'
import { EXPRESS_COMPANY } from '@/common/tables/shop'
import { useLeaveQuestion } from '@/common/forms/leave_question'
import { wait } from '@/common/timing/wait'
import { hideKeyboard } from '@/platform/keyboard'
import { emit, openFor, showToast, usePage } from '@/runtime'
import type { ExpressCompany, UserExpress } from '@/types/after_sale'

const wrongNumber = '快递单号仅允许输入数字和字母'
/**
 * Empty text passes too, so clearing the field brings no notice while typing; findFault catches it
 * on submitting.
 */
const isTrackingNumber = (text: string) => /^[A-Za-z0-9]*$/.test(text)

/** The parcel with which goods go back: a new one, or one that was named before. */
export function useReturnParcel() {
  const page = usePage()
  const sent = readJson<Partial<UserExpress>>(page.query.expressInfo)
  const trackingNumber = ref(sent?.expressNo ?? '')
  // A code that isn't in the table leaves no company chosen, and findFault then asks for one.
  const expressCompanyData = shallowRef<ExpressCompany | undefined>(
    EXPRESS_COMPANY.find(({ cpCode }) => cpCode === sent?.companyCode),
  )
  // Stays false for a parcel that was only filled in from the query, so findFault refuses to send
  // it again unchanged.
  const isChange = ref(false)
  const leaveQuestion = useLeaveQuestion(
    () => [trackingNumber.value, expressCompanyData.value?.cpCode],
    '物流信息还没有提交，是否确认返回？',
  )
  leaveQuestion.begin()

  function onType() {
    isChange.value = true
    if (!isTrackingNumber(trackingNumber.value)) showToast(wrongNumber)
  }

  async function chooseCompany() {
    hideKeyboard()
    const companyCode = expressCompanyData.value?.cpCode
    const route = 'pages/common/express/express-company-choose'
    const company = await openFor(route, 'chooseExpressCompany', companyCode ? { companyCode } : {})
    // Coming back without a company, or with the same one, doesn't count as a change.
    if (!company || company.cpCode === expressCompanyData.value?.cpCode) return
    expressCompanyData.value = company
    isChange.value = true
  }

  // Gives the first fault as the text to show, or undefined if there is none. A changed number
  // 'AB-1' with a company chosen gets as far as the last check and fails there.
  function findFault() {
    if (!expressCompanyData.value) return '请选择快递公司'
    if (!trackingNumber.value) return '请输入快递单号'
    if (!isChange.value) return '请勿重复提交'
    if (!isTrackingNumber(trackingNumber.value)) return wrongNumber
  }

  const submit = useAction(async (steps) => {
    const fault = findFault()
    if (fault) return showToast(fault)
    // findFault has already stopped a missing company, so the assertion holds.
    const { cpCode, cpName } = expressCompanyData.value!
    const parcel = {
      companyCode: cpCode,
      companyName: cpName,
      expressNo: trackingNumber.value,
      serviceNumber: page.query.serviceNumber!,
    }
    const sent = $openApi.motorOrder.addReturnExpressInfo(parcel)
    const tell = () => emit('ORDER_AFTER_SALE_REFRESH', parcel)
    await askThen(steps, whenConfirmed(sent, tell, tell), async () => {
      leaveQuestion.begin()
      showToast('提交成功')
      await wait(500)
      page.close()
    })
  })

  return { trackingNumber, expressCompanyData, onType, chooseCompany, submit }
}
