import { computed, nextTick, shallowRef, watch, type ShallowRef } from 'vue'
import { nextFrame } from './frame'

type Key = string | number

interface Waterfall<Row> {
  rows: () => Row[]
  keyOf: (row: Row) => Key
  /** The elements of both columns. */
  boxes: Readonly<ShallowRef<HTMLElement[] | null>>
  /** The first rows of another list are on their way. */
  isBeginning: () => boolean
}

/** The entries that both lists have in common at their start. */
function commonStart<T>(some: T[], others: T[]) {
  const end = some.findIndex((one, index) => one !== others[index])
  return end < 0 ? some : some.slice(0, end)
}

/** Deals cards into two columns: each goes to the shorter one and stays there. */
export function useColumns<Row>({ rows, keyOf, boxes, isBeginning }: Waterfall<Row>) {
  /** The column of each card that has one, in the order of the rows. */
  const columnOf = shallowRef(new Map<Key, number>())
  /** Cards that were drawn once: the browser knows their height and skips them off the screen. */
  const measured = shallowRef(new Set<Key>())
  const records = computed(() => new Map(rows().map((row) => [keyOf(row), row])))
  const columns = computed(() =>
    [0, 1].map((column) =>
      [...records.value]
        .filter(([key]) => columnOf.value.get(key) === column)
        .map(([, row]) => row),
    ),
  )

  let startsAnew = false
  watch(
    isBeginning,
    (begins) => {
      if (begins) startsAnew = true
    },
    { flush: 'sync' },
  )

  /** The cards that keep their column. The others may stand in another order now. */
  function staying() {
    const dealt = [...columnOf.value.keys()]
    // A deleted card leaves a gap in its column alone, while another list is dealt from the gap on.
    const left = startsAnew ? dealt : dealt.filter((key) => records.value.has(key))
    return commonStart(left, [...records.value.keys()])
  }

  watch(records, async (cards) => {
    const kept = staying()
    if (!isBeginning()) startsAnew = false
    columnOf.value = new Map(kept.map((key) => [key, columnOf.value.get(key)!]))
    measured.value = new Set(kept.filter((key) => measured.value.has(key)))
    for (const key of cards.keys()) {
      if (columnOf.value.has(key)) continue
      // The card before this one has to stand before the columns can be compared.
      await nextTick()
      if (cards !== records.value) return
      const [left = 0, right = 0] = boxes.value?.map((box) => box.offsetHeight) ?? []
      columnOf.value = new Map(columnOf.value).set(key, right < left ? 1 : 0)
    }
    await nextFrame()
    await nextFrame()
    if (cards === records.value) measured.value = new Set(cards.keys())
  })

  return { columns, measured }
}
