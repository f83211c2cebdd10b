import { computed, ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { mapped, useAnswer } from '@/common/asking/answer'
import { $db } from '@/common/db_api'
import { storage, usePage } from '@/runtime'
import { store } from '@/store'
import type { GoodsInfo } from '@/types/goods_detail'

/** The product that the page was opened for, and which of its styles is shown. */
export function useGoodsRecord() {
  const page = usePage()
  const { itemCode = '' } = page.query

  /** The style that the page was opened for leads the others. */
  function withOpenedFirst(info: GoodsInfo) {
    const styles = info.sameSpuItemList ?? []
    const opened = styles.filter((item) => item.itemCode === itemCode)
    const others = styles.filter((item) => item.itemCode !== itemCode)
    return { ...info, sameSpuItemList: [...opened, ...others] }
  }
  const record = useAnswer(async () => {
    const call = $openApi.motorStore.getStoreItemInfoV2({ itemCode })
    const answer = await mapped(call, withOpenedFirst)
    const isEmpty = answer.code === 200 && !answer.data.sameSpuItemList.length
    return isEmpty ? { ...answer, code: 404 } : answer
  })
  const { data: goods, failed, reload } = record
  watch(failed, (failure) => {
    if (failure && failure !== 'lost') void page.replace('pages/common/no-data')
  })

  const goodsIndex = ref(0)
  const style = computed(() => goods.value?.sameSpuItemList[goodsIndex.value])
  // Goods that were loaded anew may have their styles in another order.
  watch(goods, (info, before) => {
    const shown = before?.sameSpuItemList[goodsIndex.value]?.itemCode
    const place = info!.sameSpuItemList.findIndex((item) => item.itemCode === shown)
    goodsIndex.value = Math.max(0, place)
    storage.set('SHOPPING_CART_COUNT', info!.shoppingCartCount ?? 0)
  })
  watch(
    () => style.value?.itemCode,
    (code) => {
      if (code) void $db.setBrowseGoodRecord(code)
    },
  )
  // After a login `useAnswer` asks again by itself, after a logout it doesn't.
  watch(
    () => store.isLogin,
    (isLogin) => {
      if (!isLogin) void reload()
    },
  )

  return { record, goods, style, goodsIndex, reload }
}

export type GoodsRecord = ReturnType<typeof useGoodsRecord>
