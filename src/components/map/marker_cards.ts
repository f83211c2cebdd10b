import { computed, nextTick, ref, shallowReactive, shallowRef, watch } from 'vue'
import { useLater } from '@/common/timing/later'
import { useSecondChance } from '@/common/asking/second_chance'
import type { Answer, Id } from '@/types/envelope'

interface Options<Card> {
  /** One id a marker, in their order on the map; nothing while they aren't known. */
  ids: () => Id[] | undefined
  fetch: (ids: any[]) => Promise<Answer<{ dataList: Card[] }>>
  /** Ties a card to its marker where the answer may lack some; without it they come in order. */
  idOf?: (card: Card) => Id
  /** Moves the map to a marker. */
  focus: (marker: number) => void
  /** There are no markers. */
  none: () => void
}

const pageSize = 10
/** ms without another tap or scroll before a marker grows. */
const pause = 300

const emptyState = { init: false, loading: false, nomore: false, empty: false }

/**
 * The cards of a map's markers, in a list that begins at any marker and goes on from there. The
 * card at the top of the list belongs to the marker that the map shows. Markers are named by their
 * place in `ids`, cards by their place in the list.
 */
export function useMarkerCards<Card>({ ids, fetch, idOf, focus, none }: Options<Card>) {
  const markerIds = computed(() => ids() ?? [])
  const rows = shallowRef<Card[]>([])
  const state = shallowReactive({ ...emptyState })
  const failed = ref(false)
  /** Ids for which the server has no card. */
  const lost = shallowRef<ReadonlySet<Id>>(new Set())

  const markerOfCard = shallowRef<number[]>([])
  const firstMarker = ref(0)
  /** How many markers were asked about, from the first on. */
  let askedCount = 0

  const topCard = ref(0)
  const topMarker = computed(() => markerOfCard.value[topCard.value] ?? firstMarker.value)
  /** The marker that is drawn large: that of the top card, a moment later. */
  const largeMarker = ref(-1)
  const scroller = shallowRef<HTMLElement | null>(null)

  /** Changes when the list begins anew; answers to an older one are dropped. */
  let listNumber = 0

  async function more() {
    const from = firstMarker.value + askedCount
    const wanted = markerIds.value.slice(from, from + pageSize)
    if (state.loading || !wanted.length) return
    const askedFor = listNumber
    failed.value = false
    state.loading = true
    const answer = await fetch(wanted).catch(() => undefined)
    if (askedFor !== listNumber) return
    state.loading = false
    if (answer?.code !== 200) {
      failed.value = true
      return
    }
    askedCount += wanted.length
    const missing = add(answer.data.dataList, wanted, from)
    state.init = true
    state.nomore = from + wanted.length >= markerIds.value.length
    state.empty = state.nomore && !rows.value.length
    if (!missing.length) return
    lost.value = new Set([...lost.value, ...missing])
    // The top card may be that of a later marker now, and the cards may not fill the list.
    if (largeMarker.value !== topMarker.value) enlargeSoon()
    await nextTick()
    if (isNearEnd()) void more()
  }

  /** Adds the cards of these markers, from `from` on; answers the ids that have none. */
  function add(cards: Card[], wanted: Id[], from: number) {
    const found = idOf ? cards.filter((card) => wanted.includes(idOf(card))) : cards
    const markers = found.map((card, index) => from + (idOf ? wanted.indexOf(idOf(card)) : index))
    rows.value = [...rows.value, ...found]
    markerOfCard.value = [...markerOfCard.value, ...markers]
    return idOf ? wanted.filter((_, index) => !markers.includes(from + index)) : []
  }

  useSecondChance(
    () => (failed.value ? 'refused' : undefined),
    () => failed.value && more(),
  )

  /** Empties the list, which then begins at this marker. */
  function clear(marker = 0) {
    listNumber++
    askedCount = 0
    rows.value = []
    markerOfCard.value = []
    failed.value = false
    Object.assign(state, emptyState)
    firstMarker.value = marker
    topCard.value = 0
  }

  const later = useLater()
  /** The list scrolls to the card of a tapped marker, not by the rider's finger. */
  let scrollsAlone = false
  /** Enlarges the marker of the top card after a pause in taps and scrolls. */
  function enlargeSoon() {
    later(pause, () => {
      scrollsAlone = false
      largeMarker.value = topMarker.value
      focus(topMarker.value)
    })
  }

  /** The rider has tapped a marker. */
  function choose(marker: number) {
    scrollsAlone = true
    const card = markerOfCard.value.indexOf(marker)
    if (card >= 0) {
      topCard.value = card
      void nextTick(() => scroller.value?.scrollTo({ top: card * cardHeight() }))
    } else {
      clear(marker)
      void more()
    }
    enlargeSoon()
  }

  // A login brings the markers anew: the rider goes on with the one that he has chosen.
  watch(ids, (newIds, oldIds) => {
    const chosen = topMarker.value ? oldIds?.[topMarker.value] : undefined
    clear()
    if (!newIds) return
    if (newIds.length)
      return choose(
        Math.max(
          newIds.findIndex((id) => id === chosen),
          0,
        ),
      )
    state.empty = true
    none()
  })

  const cardHeight = () =>
    scroller.value?.querySelector('[data-card]')?.getBoundingClientRect().height ?? 0

  function isNearEnd() {
    const { scrollTop = 0, clientHeight = 0, scrollHeight = 0 } = scroller.value ?? {}
    return clientHeight > 0 && scrollTop + clientHeight > scrollHeight - 100
  }

  function onScroll() {
    if (isNearEnd()) void more()
    const height = cardHeight()
    if (scrollsAlone || !height) return
    const { scrollTop } = scroller.value!
    // Cards are no whole pixels high, so half a pixel may be missing.
    const firstWholeCard = Math.ceil((scrollTop - 0.5) / height)
    const isFirstInSight = scrollTop < height / 2
    const top = isFirstInSight ? 0 : Math.min(firstWholeCard, rows.value.length - 1)
    if (top === topCard.value) return
    topCard.value = top
    focus(topMarker.value)
    enlargeSoon()
  }

  return {
    rows,
    state,
    failed,
    topCard,
    largeMarker,
    lost,
    scroller,
    choose,
    clear,
    more,
    onScroll,
  }
}

export type MarkerCards = ReturnType<typeof useMarkerCards<any>>
