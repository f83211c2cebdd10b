import { computed, ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { mapped, useAnswer } from '@/common/answer'
import { $db } from '@/common/db_api'
import { storage, usePage } from '@/runtime'
import { store } from '@/store'

/** The product that the page was opened for, and which of its styles is shown. */
export function useGoodsRecord() {
  const page = usePage()
  const { itemCode = '' } = page.query
  const isOpened = (item: { itemCode: string }) => Number(item.itemCode === itemCode)

  const record = useAnswer(async () => {
    const answer = await mapped($openApi.motorStore.getStoreItemInfoV2({ itemCode }), (info) => ({
      ...info,
      sameSpuItemList: (info.sameSpuItemList ?? []).toSorted((a, b) => isOpened(b) - isOpened(a)),
    }))
    const isSold = answer.code !== 200 || answer.data.sameSpuItemList.length
    return isSold ? answer : { ...answer, code: 404 }
  })
  const { data: goods, failed, reload } = record
  watch(failed, (failure) => {
    if (failure && failure !== 'lost') void page.replace('pages/common/no-data')
  })

  const goodsIndex = ref(0)
  const style = computed(() => goods.value?.sameSpuItemList[goodsIndex.value])
  watch(
    goods,
    (info, before) => {
      const shown = before?.sameSpuItemList[goodsIndex.value]?.itemCode
      const place = info!.sameSpuItemList.findIndex((item) => item.itemCode === shown)
      goodsIndex.value = Math.max(0, place)
      storage.set('SHOPPING_CART_COUNT', info!.shoppingCartCount ?? 0)
    },
    { flush: 'sync' },
  )
  watch(
    () => style.value?.itemCode,
    (code) => code && void $db.setBrowseGoodRecord(code),
  )
  // A guest has no marks.
  watch(
    () => store.isLogin,
    (isLogin) => isLogin || void reload(),
  )

  return { record, goods, style, goodsIndex, reload }
}

export type GoodsRecord = ReturnType<typeof useGoodsRecord>
