import { computed, nextTick, ref, shallowReactive, shallowRef } from 'vue'
import { useLater } from '@/common/later'
import { useSecondChance } from '@/common/second_chance'
import type { Answer, Id } from '@/types/envelope'

interface Options<Card> {
  /** One id a marker, in their order on the map. */
  ids: () => Id[]
  fetch: (ids: any[]) => Promise<Answer<{ dataList: Card[] }>>
  /** Ties a card to its marker where the answer may lack some; without it they come in order. */
  idOf?: (card: Card) => Id
  /** A marker has come to the front: the map should show it. */
  focus: (marker: number) => void
}

const atOnce = 10
/** ms without another tap or scroll before a marker grows. */
const rest = 300

const nothing = { init: false, loading: false, nomore: false, empty: false }

/**
 * The cards of a map's markers: a run of them from any marker on, ten at a time. The card at the
 * top of the list and the marker in front are always the same one.
 */
export function useMarkerCards<Card>({ ids, fetch, idOf, focus }: Options<Card>) {
  const rows = shallowRef<Card[]>([])
  /** The marker of each card. */
  const places = shallowRef<number[]>([])
  /** Ids whose cards can't be had. */
  const lost = shallowRef<ReadonlySet<Id>>(new Set())
  const state = shallowReactive({ ...nothing })
  const failed = ref(false)
  /** The marker from which on cards are asked for, and the place of the chosen card in the list. */
  const start = ref(0)
  const position = ref(0)
  const current = computed(() => places.value[position.value] ?? start.value)
  /** The marker that is drawn large. */
  const chosen = ref(-1)
  const scroller = shallowRef<HTMLElement | null>(null)

  let run = 0
  /** Markers that were asked about. */
  let passed = 0
  async function more() {
    const from = start.value + passed
    const wanted = ids().slice(from, from + atOnce)
    if (state.loading || !wanted.length) return
    const mine = run
    failed.value = false
    state.loading = true
    const answer = await fetch(wanted).catch(() => undefined)
    if (mine !== run) return
    state.loading = false
    if (answer?.code !== 200) {
      failed.value = true
      return
    }
    passed += wanted.length
    const found = answer.data.dataList
      .map((card, index) => ({ card, index: idOf ? wanted.indexOf(idOf(card)) : index }))
      .filter(({ index }) => index >= 0)
    places.value = [...places.value, ...found.map(({ index }) => from + index)]
    rows.value = [...rows.value, ...found.map(({ card }) => card)]
    state.init = true
    state.nomore = from + wanted.length >= ids().length
    state.empty = state.nomore && !rows.value.length
    const missing = wanted.filter((_, place) => idOf && !found.some(({ index }) => index === place))
    if (!missing.length) return
    lost.value = new Set([...lost.value, ...missing])
    // Another marker has come to the front, or the cards don't fill the list.
    if (chosen.value !== current.value) settle()
    await nextTick()
    if (isNearEnd()) void more()
  }

  useSecondChance(
    () => (failed.value ? 'refused' : undefined),
    () => failed.value && more(),
  )

  /** Forgets the cards, until others are asked for from a marker on. */
  function clear(marker = 0) {
    run++
    passed = 0
    rows.value = []
    places.value = []
    failed.value = false
    Object.assign(state, nothing)
    start.value = marker
    position.value = 0
  }
  function startAt(marker: number) {
    clear(marker)
    return more()
  }

  const cardHeight = () =>
    scroller.value?.querySelector('[data-card]')?.getBoundingClientRect().height ?? 0

  const later = useLater()
  let tapped = false
  function settle() {
    later(rest, () => {
      tapped = false
      chosen.value = current.value
      focus(current.value)
    })
  }

  /** The rider has tapped a marker. */
  function choose(marker: number) {
    // The scrolling that follows isn't the rider's.
    tapped = true
    const place = places.value.indexOf(marker)
    if (place >= 0) {
      position.value = place
      void nextTick(() => scroller.value?.scrollTo({ top: place * cardHeight() }))
    } else void startAt(marker)
    settle()
  }

  function isNearEnd() {
    const { scrollTop = 0, clientHeight = 0, scrollHeight = 0 } = scroller.value ?? {}
    return clientHeight > 0 && scrollTop + clientHeight > scrollHeight - 100
  }
  function onScroll() {
    const { scrollTop } = scroller.value!
    if (isNearEnd()) void more()
    const height = cardHeight()
    if (tapped || !height) return
    // Cards are no whole pixels high: half a pixel more is still the same card.
    const place = scrollTop < height / 2 ? 0 : Math.ceil((scrollTop - 0.5) / height)
    const now = Math.min(place, rows.value.length - 1)
    if (now === position.value) return
    position.value = now
    focus(current.value)
    settle()
  }

  return {
    rows,
    state,
    failed,
    position,
    chosen,
    lost,
    scroller,
    startAt,
    choose,
    clear,
    more,
    onScroll,
  }
}

export type MarkerCards = ReturnType<typeof useMarkerCards<any>>
