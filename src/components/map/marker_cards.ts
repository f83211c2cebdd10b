import { computed, nextTick, onScopeDispose, ref, shallowReactive, shallowRef } from 'vue'
import type { Answer, Id } from '@/types/envelope'

interface Options<Card> {
  /** One id a marker, in their order on the map. */
  ids: () => Id[]
  /** Answers one card an id. */
  fetch: (ids: any[]) => Promise<Answer<{ dataList: Card[] }>>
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
export function useMarkerCards<Card>({ ids, fetch, focus }: Options<Card>) {
  const rows = shallowRef<Card[]>([])
  const state = shallowReactive({ ...nothing })
  const failed = ref(false)
  /** The marker of the first card, and the place of the chosen card in the list. */
  const start = ref(0)
  const position = ref(0)
  const current = computed(() => start.value + position.value)
  /** The marker that is drawn large. */
  const chosen = ref(-1)
  const scroller = shallowRef<HTMLElement | null>(null)

  let run = 0
  async function more() {
    const from = start.value + rows.value.length
    const wanted = ids().slice(from, from + atOnce)
    if (state.loading || !wanted.length) return
    const mine = run
    failed.value = false
    state.loading = true
    const answer = await fetch(wanted).catch(() => undefined)
    if (mine !== run) return
    state.loading = false
    if (answer?.code !== 200) return void (failed.value = true)
    rows.value = [...rows.value, ...answer.data.dataList]
    state.init = true
    state.empty = !rows.value.length
    state.nomore = from + wanted.length >= ids().length
  }

  function startAt(marker: number) {
    run++
    rows.value = []
    Object.assign(state, nothing)
    start.value = marker
    position.value = 0
    return more()
  }

  const cardHeight = () =>
    scroller.value?.querySelector('[data-card]')?.getBoundingClientRect().height ?? 0

  let timer: ReturnType<typeof setTimeout> | undefined
  onScopeDispose(() => clearTimeout(timer))
  let tapped = false
  function settle() {
    clearTimeout(timer)
    timer = setTimeout(() => {
      tapped = false
      chosen.value = current.value
      focus(current.value)
    }, rest)
  }

  /** The rider has tapped a marker. */
  function choose(marker: number) {
    // The scrolling that follows isn't the rider's.
    tapped = true
    const place = marker - start.value
    if (place >= 0 && place < rows.value.length) {
      position.value = place
      void nextTick(() => scroller.value?.scrollTo({ top: place * cardHeight() }))
    } else void startAt(marker)
    settle()
  }

  function onScroll() {
    const { scrollTop, clientHeight, scrollHeight } = scroller.value!
    if (scrollTop + clientHeight > scrollHeight - 100) void more()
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

  return { rows, state, failed, position, chosen, scroller, startAt, choose, more, onScroll }
}

export type MarkerCards = ReturnType<typeof useMarkerCards<any>>
