/*
 * Joins the parts of the cart: the server's lines, the counts on their way, the price and the
 * ticks. A count set by the rider changes its row at once, is sent after a pause, and has the
 * price asked for again when the sending ends. Removals and moves go through `takeOut`, which lets
 * pending counts go first and drops the rows only when the server has agreed. The parts share the
 * same row objects, so a change made by one is seen by the others.
 */
import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { showRefusal } from '@/api/refusal'
import { whenConfirmed, useAction, type Steps } from '@/common/asking/action'
import { product } from '@/common/texts/money'
import { followNetwork } from '@/platform/network'
import { emit, onHide, onShow, showModal, showToast } from '@/runtime'
import type { Answer } from '@/types/envelope'
import { useCartCounts } from './cart_counts'
import { useCartLines, type CartLines } from './cart_lines'
import { useCartPrice } from './cart_price'
import { isBuyable, isInvalid, type CartRow } from './cart_rows'
import { useCartSelection } from './cart_selection'
import { checkCount } from './order_count'

/** Of several open carts, the one that was in front last. */
let lastInFront: CartLines | undefined

/** The rider's cart and all that he does to it. */
export function useCart() {
  const isEdit = shallowRef(false)
  const isNetworkConnected = shallowRef(navigator.onLine)

  // `lines` and `price` are declared further down, and `lines` itself needs `counts`. The
  // functions here read them only when called; passing `lines.checkGoods` itself would throw at
  // this point.
  const counts = useCartCounts({
    rows: () => lines.rows.value,
    setCount,
    checkGoods: (row) => lines.checkGoods(row),
    afterSending(row) {
      if (row.isSelected) price.request()
    },
    renew: () => lines.renew(),
  })
  onHide(() => void counts.settle())
  const lines: CartLines = useCartLines(counts.settleAllCarts)
  // On the first show there is no data yet, so nothing is renewed and this cart is only noted as
  // the one in front.
  onShow(() => {
    // He may have changed the cart in the other one.
    if (lastInFront !== lines && lines.data.value) void lines.renew()
    lastInFront = lines
  })
  const selectedGoods = computed(() =>
    lines.rows.value.filter((row) => row.isSelected && isBuyable(row)),
  )
  const price = useCartPrice({ selectedGoods, isEdit, isNetworkConnected })
  const selection = useCartSelection(lines, price, isEdit)
  watch(lines.data, price.calculate)

  onScopeDispose(
    followNetwork((isConnected) => {
      isNetworkConnected.value = isConnected
      if (isConnected) price.request()
      else showToast('网络开小差了~')
    }),
  )

  /** Takes lines out of the cart by `call`; answers whether the server has done it. */
  async function takeOut(
    { wait }: Steps,
    call: (ids: number[]) => Promise<Answer<unknown>>,
    list: CartRow[],
  ) {
    // Quietly does nothing for an empty list. `removeSelectedGoods` relies on this, since either
    // of its two parts may be empty.
    if (!list.length) return false
    const ids = list.map(({ shoppingCarId }) => shoppingCarId)
    // Counts still unsent go before the call, and ones set during it wait for its end.
    const taken = counts.settleThen(list, () => call(ids))
    const answer = await wait(
      whenConfirmed(taken, () => {
        lines.drop(list)
        // Lines that are no longer sold have no part in the price, so removing only those leaves
        // it alone.
        const wasPriced = !list.every(isInvalid)
        if (wasPriced) void price.calculate()
      }),
    )
    if (answer.code !== 200) showRefusal(answer, '操作失败')
    return answer.code === 200
  }
  const remove = (steps: Steps, list: CartRow[]) =>
    takeOut(steps, $openApi.motorShopCar.delGoodsInShoppingCar, list)
  const removeGoods = useAction(remove)
  const clearInvalidGoods = () => removeGoods(lines.invalidGoodsData.value)

  const removeSelectedGoods = useAction(async (steps) => {
    const list = selection.tickedRows()
    if (!list.length) return showToast('请选择需要删除的商品')
    if (!(await showModal({ title: '提示', content: '确定删除选中的商品吗？' }))) return
    const invalid = list.filter(isInvalid)
    const valid = list.filter((row) => !isInvalid(row))
    // The two parts go one after the other, and a refusal of the first doesn't hold back the
    // second.
    await remove(steps, valid)
    await remove(steps, invalid)
  })

  const moveToMyFavor = useAction(async (steps) => {
    const list = selection.tickedRows()
    if (!list.length) return showToast('请选择需要收藏的商品')
    const isMoved = await takeOut(steps, $openApi.motorShopCar.moveToMyFavor, list)
    if (!isMoved) return
    for (const { itemCode } of list)
      emit('setFavor', { articleId: itemCode, articleType: 'STORE_ITEM' })
    showToast('移入收藏夹成功')
  })

  /** Shows a count that the server doesn't know yet. */
  function setCount(row: CartRow, count: number) {
    row.quantity = count
    row.isCountUnsent = true
    // A reckoned total, replaced by the server's when the count is taken. The price is only marked
    // as out of date here; it is asked for after the count is sent. Callers must see to the
    // sending themselves.
    row.actualTotalPrice = product(row.unitPrice, count)
    if (row.isSelected) price.outdate()
  }
  /** Takes a new count from the stepper of a line. */
  function onItemQuantityChange(row: CartRow, value: number | string) {
    if (value === row.quantity) return
    const { count, notice } = checkCount(value, row.quantity, row.inventory)
    if (notice) showToast(notice)
    // The corrected count may be the old one: at 5 pieces, a higher value cut back to 5 shows the
    // notice but sends nothing.
    if (count === row.quantity) return
    setCount(row, count)
    counts.settleLater()
  }

  return {
    ...lines,
    ...selection,
    isEdit,
    isNetworkConnected,
    selectedGoods,
    price,
    counts,
    removeGoods,
    removeSelectedGoods,
    moveToMyFavor,
    clearInvalidGoods,
    setCount,
    onItemQuantityChange,
  }
}

export type Cart = ReturnType<typeof useCart>
