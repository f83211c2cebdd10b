import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { useChoice } from '@/common/asking/answer'
import { usePlaceOrder } from '@/components/moto-order/place_order'
import { tellNewPrice, usePriced } from '@/components/moto-order/priced'
import { emit, showToast } from '@/runtime'
import type { ChosenAddress, OrderPreview } from '@/types/order'
import type {
  ClassedGoodsLine,
  OrderedProjectRow,
  PreviewedProject,
  ServiceShopInfo,
} from '@/types/service'
import type { ServiceOrder } from './service_order'

interface Wish {
  storeInfo?: ServiceShopInfo
  address?: ChosenAddress
}

/** The projects of a preview with their parts, as far as these are still sold. */
export function projectRows(
  { servicePriceList = [], goodsList = [] }: OrderPreview,
  remarkOf: (serviceProject: string) => string,
) {
  const rowOf = (project: PreviewedProject): OrderedProjectRow => {
    const parts = (project.goodsList ?? []).flatMap(
      ({ skuCode, classModel }): ClassedGoodsLine[] => {
        const line = goodsList.find((goods) => goods.skuCode === skuCode)
        return line ? [{ ...line, className: classModel?.className }] : []
      },
    )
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
 * Work in a store before it is ordered. Another store or contact shows once the server has priced the
 * work with it (`usePriced`). An appointment goes with its store, and comes back at another one that
 * has the same time free, unless the rider has looked at the parts in between.
 */
export function useStoreWork(order: ServiceOrder) {
  const { storeInfo, address, appointment, projectRemarks: remarks } = order
  const contact = shallowRef<ChosenAddress>()

  const bodyOf = (wish: Wish) => ({
    // The server alone chooses the coupon of a service.
    isAutoUseCoupon: true,
    serviceProjectList: order.serviceProjectList,
    linkModel: order.linkModel,
    linkModelId: order.linkModelId,
    serviceShopId: wish.storeInfo?.serviceShopId,
    addressId: wish.address?.addressId,
    orderType: 2,
  })
  const work = usePriced<Wish>({ storeInfo: storeInfo.value, address: address.value }, bodyOf)
  const { data: answer, isLoading, priced, price } = work
  void price()
  /** The one that may come back. */
  let lastAppointment = appointment.value
  /** Writes what the rider has chosen into `order`, where it outlives a look at the parts alone. */
  function take(wish: Wish) {
    const { storeInfo: store } = wish
    if (store?.serviceShopId !== storeInfo.value?.serviceShopId) {
      lastAppointment = appointment.value ?? lastAppointment
      appointment.value = undefined
      if (store) emit('serviceStoreChosen', store)
    }
    storeInfo.value = store
    address.value = wish.address
  }
  watch(answer, () => {
    take(priced.value)
    contact.value = work.address.value ?? contact.value
  })
  // Who turns to the parts before a change is priced finds it when he comes back.
  onScopeDispose(() => {
    const wish = work.wanted()
    if (wish === priced.value) return
    // An address chosen in place of a store leads to the parts, and stays.
    const isForParts = address.value !== priced.value.address
    take(isForParts ? { ...wish, address: address.value } : wish)
  })

  const times = useChoice(
    (serviceShopId: number) => $openApi.serviceShop.getShopAvailableTimeList({ serviceShopId }),
    { insists: true },
  )
  watch(storeInfo, (store) => store && times.turnTo(store.serviceShopId))
  watch(times.data, (days = []) => {
    const isFree = days.some(({ periods }) =>
      periods?.some(({ stamp, flag }) => flag && stamp === lastAppointment?.stamp),
    )
    if (isFree) appointment.value ??= lastAppointment
  })

  const projectSimpleList = computed(() =>
    answer.value ? projectRows(answer.value, (key) => remarks.get(key) ?? '') : [],
  )

  const { placeOrder, isPlacing } = usePlaceOrder({ isService: true, refused: () => price() })

  function submit() {
    if (isLoading.value || isPlacing.value) return
    if (!work.isCurrent.value)
      return price().then((outcome) => outcome === 'priced' && tellNewPrice())
    if (!storeInfo.value?.name) return showToast('请选择保养门店地址')
    if (!appointment.value) return showToast('请选择预约时间')
    if (!order.linkModelId) return showToast('请选择您的车型')
    if (!contact.value?.consigneeName) return showToast('联系人信息不能为空')
    const body = {
      ...bodyOf({ storeInfo: storeInfo.value, address: contact.value }),
      appointmentTimeStamp: appointment.value.stamp,
      userRemarkList: projectSimpleList.value.map(({ serviceProject, remark }) => ({
        serviceProject,
        userRemark: remark,
      })),
    }
    void placeOrder(body, 'ALI_PAY')
  }

  return { work, contact, projectSimpleList, submit }
}
