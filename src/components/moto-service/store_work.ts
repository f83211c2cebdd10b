import { computed, onScopeDispose, reactive, ref, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { showRefusal } from '@/common/refusal'
import { usePlaceOrder } from '@/components/moto-order/place_order'
import { showToast } from '@/runtime'
import type { AddressInfo, OrderPreview } from '@/types/order'
import type {
  ClassedGoodsLine,
  OrderedProjectRow,
  PreviewedProject,
  ServiceShopInfo,
} from '@/types/service'
import type { ServiceOrder } from './service_order'

interface Wish {
  storeInfo?: ServiceShopInfo
  addressId?: number
}

/** The projects of a preview with their parts, as far as these are still sold. */
export function projectRows(
  { servicePriceList = [], goodsList }: OrderPreview,
  remarkOf: (serviceProject: string) => string,
) {
  const rowOf = (project: PreviewedProject): OrderedProjectRow => {
    const parts = project.goodsList.flatMap(({ skuCode, classModel }): ClassedGoodsLine[] => {
      const line = goodsList.find((goods) => goods.skuCode === skuCode)
      return line ? [{ ...line, className: classModel?.className }] : []
    })
    return {
      ...project,
      remark: remarkOf(project.serviceProject),
      goodsList: parts.filter(({ status }) => status === 1),
      noInventoryGoodsList: parts.filter(({ status }) => status === 2),
    }
  }
  return servicePriceList.map(rowOf)
}

/**
 * Work in a store before it is ordered. Store and contact change when the server has priced the
 * order with them.
 */
export function useStoreWork(order: ServiceOrder) {
  const { storeInfo, addressId, appointment } = order
  const answer = shallowRef<OrderPreview>()
  const contact = shallowRef<AddressInfo>()
  const remarks = reactive(new Map<string, string>())
  const loading = ref(false)
  const failed = ref(false)

  const bodyOf = (wish: Wish) => ({
    // The server alone chooses the coupon of a service.
    isAutoUseCoupon: true,
    serviceProjectList: order.serviceProjectList,
    linkModel: order.linkModel,
    linkModelId: order.linkModelId,
    serviceShopId: wish.storeInfo?.serviceShopId,
    addressId: wish.addressId,
    orderType: 2,
  })

  let turn = 0
  async function preview(change: Wish = {}) {
    const mine = ++turn
    const wish = { storeInfo: storeInfo.value, addressId: addressId.value, ...change }
    loading.value = true
    failed.value = false
    const found = await $openApi.motorOrder.confirmOrder(bodyOf(wish)).catch(() => undefined)
    if (mine !== turn) return
    loading.value = false
    if (found?.code !== 200) {
      failed.value = !answer.value
      return showRefusal(found, '获取订单信息失败')
    }
    answer.value = found.data
    storeInfo.value = wish.storeInfo
    addressId.value = wish.addressId
    contact.value = found.data.address ?? contact.value
  }
  void preview()
  onScopeDispose(() => turn++)

  // A time stays only if the new store has it as well.
  watch(storeInfo, async (store) => {
    const wanted = appointment.value
    appointment.value = undefined
    if (!wanted || !store) return
    const { serviceShopId } = store
    const found = await $openApi.serviceShop
      .getShopAvailableTimeList({ serviceShopId })
      .catch(() => undefined)
    if (storeInfo.value !== store || appointment.value || found?.code !== 200) return
    const isFree = found.data.some(({ periods }) =>
      periods.some(({ stamp, flag }) => flag && stamp === wanted.stamp),
    )
    if (isFree) appointment.value = wanted
  })

  const projectSimpleList = computed(() =>
    answer.value ? projectRows(answer.value, (key) => remarks.get(key) ?? '') : [],
  )

  const { place, isPlacing } = usePlaceOrder({ isService: () => true, refused: () => preview() })
  const isBusy = computed(() => loading.value || isPlacing.value)

  function submit() {
    if (isBusy.value || !answer.value) return
    if (!storeInfo.value?.name) return showToast('请选择保养门店地址')
    if (!appointment.value) return showToast('请选择预约时间')
    if (!order.linkModelId) return showToast('请选择您的车型')
    if (!contact.value?.consigneeName) return showToast('联系人信息不能为空')
    const body = {
      ...bodyOf({ storeInfo: storeInfo.value, addressId: contact.value.addressId }),
      appointmentTimeStamp: appointment.value.stamp,
      userRemarkList: projectSimpleList.value.map(({ serviceProject, remark }) => ({
        serviceProject,
        userRemark: remark,
      })),
    }
    void place(body, 'ALI_PAY')
  }

  return { answer, contact, remarks, failed, preview, projectSimpleList, isBusy, isPlacing, submit }
}
