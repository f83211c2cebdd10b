/*
 * Loads one after-sale case for its page and keeps it in step with the list of orders through
 * events. The query's status serves until the record comes, and a withdrawal lays CLOSED over
 * both. What the page loads is announced to the list, and news from elsewhere loads the record
 * again.
 */
import { computed, ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useRecord } from '@/common/asking/answer'
import { emit, on, openPage, showToast, usePage } from '@/runtime'
import type { AfterSaleCard, AfterSaleData } from '@/types/after_sale'

export function useAfterSaleDetail() {
  const { serviceNumber = '', status: statusBefore } = usePage().query
  const { data, failed, reload } = useRecord(serviceNumber, () =>
    $openApi.motorOrder.getAfterSaleInfo({ serviceNumber }),
  )
  const isWithdrawn = ref(false)
  const afterSaleData = computed<AfterSaleData>(() => {
    // The order of the spread matters: a loaded record replaces the status from the query and the
    // empty card, which lets `card` be read before the answer.
    const record = { status: statusBefore || undefined, afterSaleCard: {}, ...data.value }
    return isWithdrawn.value ? { ...record, status: 'CLOSED' } : record
  })
  const card = computed<AfterSaleCard>(() => afterSaleData.value.afterSaleCard)

  // The listener for this event below compares with the loaded status, so news of what was just
  // loaded asks for nothing more.
  watch(data, (record) => {
    if (record?.status) emit('ORDER_LIST_AFTER_SALE_STATE', serviceNumber, record.status)
  })
  on('ORDER_AFTER_SALE_REFRESH', reload)
  on('ORDER_LIST_AFTER_SALE_STATE', (number, status) => {
    if (number === serviceNumber && status !== data.value?.status) void reload()
  })
  on('ORDER_LIST_AFTER_SALE_CANCEL', (number) => {
    // Shows the case as closed at once, without asking the server again.
    if (number === serviceNumber) isWithdrawn.value = true
  })

  /** The buyer's parcel to the shop, or the shop's back to him. */
  function openParcel() {
    // In any state but this one the shop's parcel is meant, and the opened page is told
    // SELLER_REFUSE_BUYER.
    const isOwn = afterSaleData.value.status === 'WAIT_SELLER_CONFIRM_GOODS'
    const parcel = isOwn ? card.value.userExpress : card.value.shopExpress
    if (!parcel?.expressId) return showToast('暂时没有物流信息')
    const { goodsName, goodsCount, size, previewImageUrl, shopAddress } = card.value
    void openPage('pages/moto-order/order-aftersale-express-detail', {
      type: isOwn ? 'WAIT_SELLER_CONFIRM_GOODS' : 'SELLER_REFUSE_BUYER',
      expressId: parcel.expressId,
      linkGoodsInfo: { goodsName, goodsCount, size, previewImageUrl, shopAddress },
    })
  }
  const openReturnForm = () =>
    openPage('pages/moto-order/order-return-express-form', {
      serviceNumber,
      expressInfo: card.value.userExpress,
    })

  return {
    serviceNumber,
    afterSaleData,
    card,
    failed,
    reload,
    openParcel,
    openReturnForm,
    isKnown: computed(() => !!data.value),
  }
}
