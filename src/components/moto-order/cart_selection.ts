/*
 * Keeps the ticks on the cart's rows themselves and has the price worked out after they change.
 * The mode decides which lines can be ticked: in manage mode every line, invalid goods included,
 * otherwise only buyable ones. Ticks made in manage mode are dropped on leaving it, and the
 * earlier ones return.
 */
import { computed, type Ref } from 'vue'
import { showToast } from '@/runtime'
import type { CartLines } from './cart_lines'
import type { useCartPrice } from './cart_price'
import { isBuyable, type CartRow, type CartShop } from './cart_rows'

/** Which lines are ticked: to be bought, or in manage mode to be deleted or moved. */
export function useCartSelection(
  { rows, invalidGoodsData }: CartLines,
  price: Pick<ReturnType<typeof useCartPrice>, 'request' | 'calculate'>,
  isEdit: Ref<boolean>,
) {
  const selectable = (list: CartRow[]) => (isEdit.value ? list : list.filter(isBuyable))
  const areSelected = (list: CartRow[]) => {
    const candidates = selectable(list)
    // `every` is true for an empty list, so without the length check a shop with nothing buyable
    // would show as ticked.
    return candidates.length > 0 && candidates.every(({ isSelected }) => isSelected)
  }
  const all = () => (isEdit.value ? [...rows.value, ...invalidGoodsData.value] : rows.value)
  const isSelectAll = computed(() => areSelected(all()))

  function select(list: CartRow[], isSelected: boolean) {
    for (const row of list) {
      row.isSelected = isSelected
      // An unticked line is left out of the next pricing, which therefore wouldn't replace its
      // coupon price.
      if (!isSelected) row.actualUnitPrice = row.originActualUnitPrice
    }
  }

  function toggle(row: CartRow) {
    if (!selectable([row]).length) return showToast('请重新选择规格')
    select([row], !row.isSelected)
    price.request()
  }
  function toggleShop({ list }: CartShop) {
    // With one of two buyable lines ticked this ticks both; only when both are ticked does it
    // clear them.
    select(selectable(list), !areSelected(list))
    void price.calculate()
  }
  function selectAll() {
    select(selectable(all()), !isSelectAll.value)
    price.request()
  }

  /** The lines selected before manage mode, which are selected again after it. */
  let selectedBefore: number[] = []
  function mangerGoods() {
    isEdit.value = !isEdit.value
    if (isEdit.value) {
      const selected = rows.value.filter(({ isSelected }) => isSelected)
      selectedBefore = selected.map(({ shoppingCarId }) => shoppingCarId)
      return
    }
    // `isEdit` is already false here, as `calculate` returns at once in manage mode. Lines deleted
    // meanwhile match no remembered id and simply drop out.
    select([...rows.value, ...invalidGoodsData.value], false)
    const wasSelected = ({ shoppingCarId }: CartRow) => selectedBefore.includes(shoppingCarId)
    select(rows.value.filter(wasSelected), true)
    void price.calculate()
  }

  const tickedRows = () => all().filter(({ isSelected }) => isSelected)

  return {
    selectable,
    areSelected,
    isSelectAll,
    toggle,
    toggleShop,
    selectAll,
    mangerGoods,
    tickedRows,
  }
}
