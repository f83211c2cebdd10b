import { computed, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { known, useChoice } from '@/common/asking/answer'
import { readStored } from '@/common/asking/send_once'
import { storage } from '@/runtime'
import type { Answer } from '@/types/envelope'
import { changesBegun } from './cart_counts'
import { cartRow, isInvalid, renewRow, type CartRow, type CartShop } from './cart_rows'

const hasLines = ({ list }: CartShop) => list.length > 0

/** The server's lines of the rider's cart: by shop, and apart those that are no longer sold. */
export function useCartLines(settleCounts: () => Promise<unknown>) {
  const goodsData = shallowRef<CartShop[]>([])
  const invalidGoodsData = shallowRef<CartRow[]>([])
  const rows = computed(() => goodsData.value.flatMap(({ list }) => list))

  async function whenSettled<T>(read: () => Promise<T>): Promise<T> {
    await settleCounts()
    const begun = changesBegun()
    const answer = await read()
    return begun === changesBegun() ? answer : whenSettled(read)
  }
  const answer = useChoice(() => whenSettled($openApi.motorShopCar.getShoppingCarGoodsList))
  const { data, failed } = answer
  const state = computed(() => (data.value ? 'shown' : failed.value ? 'failed' : 'loading'))
  const isEmpty = computed(
    () => state.value === 'shown' && !rows.value.length && !invalidGoodsData.value.length,
  )

  watch(
    data,
    (found) => {
      const { goodsList = [], shopList = [] } = found ?? {}
      // Keeps the same objects, so that ticks stay and changes under way find their lines.
      const former = new Map(
        [...rows.value, ...invalidGoodsData.value].map((row) => [row.shoppingCarId, row]),
      )
      const all = goodsList.map((line) => {
        const row = former.get(line.shoppingCarId)
        return row ? renewRow(row, line) : cartRow(line)
      })
      invalidGoodsData.value = all.filter(isInvalid)
      const shops = shopList.map((shop) => ({
        ...shop,
        list: all.filter((row) => row.shopId === shop.shopId && !isInvalid(row)),
      }))
      goodsData.value = shops.filter(hasLines)
    },
    // Nothing may see the new data beside the old lines.
    { flush: 'sync' },
  )
  watch([state, () => rows.value.length], ([now, count]) => {
    if (now === 'shown') storage.set('SHOPPING_CART_COUNT', count)
  })

  function getShopcarData() {
    // Before the lines with their new counts are gone.
    void settleCounts()
    // Lines that were bought must not stay in sight.
    answer.forget()
    return answer.load()
  }

  /** Refuses where the line got other goods by a change whose answer was lost. */
  async function checkGoods(row: CartRow): Promise<Answer<unknown>> {
    if (!row.areGoodsInDoubt) return known(undefined)
    const stored = await readStored($openApi.motorShopCar.getShoppingCarGoodsList())
    const isAsShown = stored?.goodsList?.some(
      ({ shoppingCarId, skuCode, quantity }) =>
        shoppingCarId === row.shoppingCarId &&
        skuCode === row.skuCode &&
        quantity === row.storedQuantity,
    )
    if (!isAsShown) return { code: 409, message: '购物车已更新，请核对后再选择', data: undefined }
    row.areGoodsInDoubt = false
    return known(undefined)
  }

  function drop(gone: CartRow[]) {
    const ids = new Set(gone.map(({ shoppingCarId }) => shoppingCarId))
    const stays = ({ shoppingCarId }: CartRow) => !ids.has(shoppingCarId)
    invalidGoodsData.value = invalidGoodsData.value.filter(stays)
    goodsData.value = goodsData.value
      .map((shop) => ({ ...shop, list: shop.list.filter(stays) }))
      .filter(hasLines)
  }

  return {
    data,
    goodsData,
    invalidGoodsData,
    state,
    failed,
    rows,
    isEmpty,
    getShopcarData,
    renew: answer.reload,
    checkGoods,
    drop,
  }
}

export type CartLines = ReturnType<typeof useCartLines>
