import { ref, shallowRef } from 'vue'
import { $openApi } from '@/api/open_api'
import { readJson } from '@/common/read_json'
import { showRefusal, tellLoss } from '@/common/refusal'
import { EXPRESS_COMPANY } from '@/common/tables/shop'
import { oneAtATime } from '@/common/throttle'
import { hideKeyboard } from '@/platform/keyboard'
import { emit, openFor, showToast, usePage } from '@/runtime'
import type { ExpressCompany, UserExpress } from '@/types/after_sale'

const wrongNumber = '快递单号仅允许输入数字和字母'
const isNumber = (text: string) => /^[A-Za-z0-9]*$/.test(text)

/** The parcel with which goods go back: a new one, or one that was named before. */
export function useReturnParcel() {
  const page = usePage()
  const sent = readJson<Partial<UserExpress>>(page.query.expressInfo)
  const trackingNumber = ref(sent?.expressNo ?? '')
  const expressCompanyData = shallowRef<ExpressCompany | undefined>(
    EXPRESS_COMPANY.find(({ cpCode }) => cpCode === sent?.companyCode),
  )
  const isChange = ref(false)
  const showOverlay = ref(false)

  function onType() {
    isChange.value = true
    if (!isNumber(trackingNumber.value)) showToast(wrongNumber)
  }

  async function chooseCompany() {
    hideKeyboard()
    const companyCode = expressCompanyData.value?.cpCode
    const route = 'pages/common/express/express-company-choose'
    const company = await openFor(route, 'chooseExpressCompany', companyCode ? { companyCode } : {})
    if (!company || company.cpCode === expressCompanyData.value?.cpCode) return
    expressCompanyData.value = company
    isChange.value = true
  }

  function fault() {
    if (!expressCompanyData.value) return '请选择快递公司'
    if (!trackingNumber.value) return '请输入快递单号'
    if (!isChange.value) return '请勿重复提交'
    if (!isNumber(trackingNumber.value)) return wrongNumber
  }

  const submit = oneAtATime(async () => {
    if (page.state.leaving) return
    const missing = fault()
    if (missing) return showToast(missing)
    const { cpCode, cpName } = expressCompanyData.value!
    const parcel = {
      companyCode: cpCode,
      companyName: cpName,
      expressNo: trackingNumber.value,
      serviceNumber: page.query.serviceNumber!,
    }
    showOverlay.value = true
    const answer = await $openApi.motorOrder
      .addReturnExpressInfo(parcel)
      .catch(tellLoss)
      .finally(() => (showOverlay.value = false))
    if (answer.code !== 200) return showRefusal(answer, '')
    showToast('提交成功')
    emit('ORDER_AFTER_SALE_REFRESH', parcel)
    await new Promise((done) => setTimeout(done, 500))
    page.close()
  })

  return { trackingNumber, expressCompanyData, showOverlay, onType, chooseCompany, submit }
}
