import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { setMark } from '@/common/marks'
import { product } from '@/common/money'
import { tellLoss } from '@/common/refusal'
import { followNetwork } from '@/platform/network'
import { onHide, showModal, showToast } from '@/runtime'
import { useCartCounts } from './cart_counts'
import { useCover } from './cart_cover'
import { useCartLines } from './cart_lines'
import { useCartPrice } from './cart_price'
import { isGone, isNormal, type CartRow } from './cart_rows'
import { useCartSelection } from './cart_selection'
import { settleCount } from './order_count'

/** The rider's cart and all that he does to it. */
export function useCart() {
  const isEdit = shallowRef(false)
  const isNetworkConnected = shallowRef(navigator.onLine)
  const { showOverlay, hide, during } = useCover()

  const counts = useCartCounts((row) => row.isSelected && price.request())
  onHide(() => void counts.settle())
  const lines = useCartLines(counts.settle)
  const selectedGoods = computed(() =>
    lines.rows.value.filter((row) => row.isSelected && isNormal(row)),
  )
  const price = useCartPrice({
    lines: () => selectedGoods.value,
    isEdit: () => isEdit.value,
    isNetworkConnected: () => isNetworkConnected.value,
    during,
  })
  const selection = useCartSelection(lines, price, isEdit)
  // Lines that come anew are not selected.
  watch(lines.state, price.calculate)

  onScopeDispose(
    followNetwork((isConnected) => {
      isNetworkConnected.value = isConnected
      hide()
      if (isConnected) price.request()
      else showToast('网络开小差了~')
    }),
  )

  /** Lines that the server has let go leave the cart; without any nothing is asked. */
  async function letGo(call: (ids: number[]) => Promise<{ code: number }>, list: CartRow[]) {
    if (!list.length) return false
    const ids = list.map(({ shoppingCarId }) => shoppingCarId)
    const { code } = await during(counts.settle(list).then(() => call(ids))).catch(tellLoss)
    if (code !== 200) return false
    lines.drop(list)
    if (!list.every(isGone)) void price.calculate()
    return true
  }
  const removeGoods = (list: CartRow[]) => letGo($openApi.motorShopCar.delGoodsInShoppingCar, list)

  async function removeSelectedGoods() {
    const list = selection.picked()
    if (!list.length) return showToast('请选择需要删除的商品')
    if (!(await showModal({ title: '提示', content: '确定删除选中的商品吗？' }))) return
    await removeGoods(list.filter((row) => !isGone(row)))
    await removeGoods(list.filter(isGone))
  }

  async function moveToMyFavor() {
    const list = selection.picked()
    if (!list.length) return showToast('请选择需要收藏的商品')
    if (!(await letGo($openApi.motorShopCar.moveToMyFavor, list))) return
    for (const { itemCode } of list) setMark('favor', 'STORE_ITEM', itemCode, { on: true })
    showToast('移入收藏夹成功')
  }

  async function clearInvalidGoods() {
    const list = lines.invalidGoodsData.value
    lines.invalidGoodsData.value = []
    const isDone = await removeGoods(list).catch(() => false)
    if (!isDone && !lines.invalidGoodsData.value.length) lines.invalidGoodsData.value = list
  }

  function setCount(row: CartRow, count: number) {
    row.quantity = count
    row.actualTotalPrice = product(row.unitPrice, count)
    if (row.isSelected) price.outdate()
  }
  function onItemQuantityChange(row: CartRow, value: number | string) {
    if (value === row.quantity) return
    const { count, notice } = settleCount(value, row.quantity, row.inventory)
    if (notice) showToast(notice)
    if (count === row.quantity) return
    setCount(row, count)
    counts.change(row)
  }

  return {
    ...lines,
    ...selection,
    ...{ isEdit, isNetworkConnected, showOverlay, during, selectedGoods, price, counts },
    ...{ removeGoods, removeSelectedGoods, moveToMyFavor, clearInvalidGoods },
    ...{ setCount, onItemQuantityChange },
  }
}

export type Cart = ReturnType<typeof useCart>
