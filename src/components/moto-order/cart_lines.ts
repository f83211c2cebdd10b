import { computed, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { on, storage } from '@/runtime'
import { cartRow, isGone, type CartRow, type CartShop } from './cart_rows'

/** The lines that the server keeps in the rider's cart, by shop; those sold no longer stand apart. */
export function useCartLines(settled: () => Promise<void>) {
  const goodsData = shallowRef<CartShop[]>([])
  const invalidGoodsData = shallowRef<CartRow[]>([])
  const state = shallowRef<'loading' | 'shown' | 'failed'>('loading')
  const rows = computed(() => goodsData.value.flatMap(({ list }) => list))
  const isEmpty = computed(
    () => state.value === 'shown' && !rows.value.length && !invalidGoodsData.value.length,
  )

  let turn = 0
  function clear(next: 'loading' | 'failed') {
    state.value = next
    goodsData.value = []
    invalidGoodsData.value = []
    return ++turn
  }

  async function getShopcarData() {
    // What has been bought must not stay in sight.
    const mine = clear('loading')
    await settled()
    const answer = await $openApi.motorShopCar.getShoppingCarGoodsList().catch(() => undefined)
    if (mine !== turn) return
    if (answer?.code !== 200) return void (state.value = 'failed')
    const all = (answer.data.goodsList ?? []).map(cartRow)
    invalidGoodsData.value = all.filter(isGone)
    goodsData.value = (answer.data.shopList ?? []).map((shop) => ({
      ...shop,
      list: all.filter((row) => row.shopId === shop.shopId && !isGone(row)),
    }))
    setRows((list) => list)
    state.value = 'shown'
  }
  on('login', getShopcarData)
  on('logout', () => void clear('failed'))
  watch([state, () => rows.value.length], ([now, count]) => {
    if (now === 'shown') storage.set('SHOPPING_CART_COUNT', count)
  })

  /** Changes the lines of all shops; a shop without any goes. */
  function setRows(change: (list: CartRow[]) => CartRow[]) {
    goodsData.value = goodsData.value
      .map((shop) => ({ ...shop, list: change(shop.list) }))
      .filter(({ list }) => list.length)
  }
  function drop(gone: CartRow[]) {
    const stays = (row: CartRow) => !gone.includes(row)
    invalidGoodsData.value = invalidGoodsData.value.filter(stays)
    setRows((list) => list.filter(stays))
  }

  return { goodsData, invalidGoodsData, state, rows, isEmpty, getShopcarData, setRows, drop }
}

export type CartLines = ReturnType<typeof useCartLines>
