import { computed, ref, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { $db } from '@/common/db_api'
import { storage, usePage } from '@/runtime'
import { store } from '@/store'
import type { GoodsInfo } from '@/types/goods_detail'

/** The product that the page was opened for, and which of its styles is shown. */
export function useGoodsRecord() {
  const page = usePage()
  const { itemCode } = page.query
  const goods = shallowRef<GoodsInfo>()
  const failed = shallowRef(false)
  const goodsIndex = ref(0)
  const style = computed(() => goods.value?.sameSpuItemList[goodsIndex.value])

  let asked = 0
  async function load() {
    const turn = ++asked
    failed.value = false
    const answer = await $openApi.motorStore
      .getStoreItemInfoV2({ itemCode: itemCode! })
      .catch((error) => console.log('goods', error))
    if (turn !== asked) return
    const data = answer?.code === 200 ? answer.data : undefined
    if (data?.sameSpuItemList?.length) take(data)
    // What stands already stays when a later answer is refused.
    else if (goods.value) return
    else if (answer) void page.replace('pages/common/no-data')
    else failed.value = true
  }

  function take(data: GoodsInfo) {
    const isOpened = (item: { itemCode: string }) => item.itemCode === itemCode
    const styles = data.sameSpuItemList.toSorted(
      (a, b) => Number(isOpened(b)) - Number(isOpened(a)),
    )
    const shown = style.value?.itemCode
    goodsIndex.value = Math.max(
      0,
      styles.findIndex((item) => item.itemCode === shown),
    )
    goods.value = { ...data, sameSpuItemList: styles }
    storage.set('SHOPPING_CART_COUNT', data.shoppingCartCount ?? 0)
  }

  watch(
    () => style.value?.itemCode,
    (code) => code && void $db.setBrowseGoodRecord(code),
  )
  // Another rider has other marks and prices.
  watch(() => store.token, load)
  void load()

  return { goods, style, goodsIndex, failed, load }
}

export type GoodsRecord = ReturnType<typeof useGoodsRecord>
