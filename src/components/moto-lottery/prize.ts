import { computed } from 'vue'
import { $openApi } from '@/api/open_api'
import { useAnswer } from '@/common/asking/answer'
import { on, openPage, showToast } from '@/runtime'

const { motorLottery } = $openApi

/** A rider's prize, its delivery address and its parcel. */
export function usePrize(lotteryId: string) {
  const prizeAnswer = useAnswer(() => motorLottery.getLotteryWinInfo({ lotteryId }))
  const prize = prizeAnswer.data
  const { data: sent } = useAnswer(() => motorLottery.getWinLotteryExpressInfo({ lotteryId }))
  /** Until the prize has been sent, the server answers nothing or an empty record. */
  const parcel = computed(() => (sent.value?.mailNo ? sent.value : undefined))

  on('delivery-address-change', ({ lotteryId: id, ...addressInfo }) => {
    if (prize.value && String(id) === lotteryId) prize.value = { ...prize.value, addressInfo }
  })
  function openAddressEdit() {
    if (parcel.value) return showToast('奖品已发出，无法修改地址')
    const { addressInfo } = prize.value!
    void openPage('pages/moto-lottery/address-edit', { lotteryId, addressInfo })
  }
  return { prizeAnswer, parcel, openAddressEdit }
}
