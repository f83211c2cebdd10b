import {
  computed,
  inject,
  nextTick,
  shallowRef,
  useTemplateRef,
  watch,
  type ShallowUnwrapRef,
} from 'vue'
import { useLater } from '@/common/later'
import { useFeed, type FeedOptions } from './feed'
import {
  frameKey,
  isFarDown,
  nextFrame,
  useBottom,
  usePanelActive,
  useScroller,
  type ScrollWatch,
} from './frame'
import { usePaging } from './paging'

/** What a page can do with a list that it holds. */
export type HeldList<Row extends object = any> = ShallowUnwrapRef<
  ReturnType<typeof useList<Row>>['exposed']
>

interface ListWatch extends ScrollWatch {
  /** The rider has pulled the list down, which loads it anew. */
  pulledDown: () => void
  /** The first page has come, or has failed. */
  loaded: () => void
}

/** What lists share however they draw their rows; the template marks `root`, `top` and `rowBox`. */
export function useList<Row extends object>(props: FeedOptions<Row>, events: ListWatch) {
  const root = useTemplateRef<HTMLElement>('root')
  const top = useTemplateRef<HTMLElement>('top')
  const rowBox = useTemplateRef<HTMLElement>('rowBox')
  const scroller = useScroller(root)
  const tabs = inject(frameKey, undefined)?.tabs
  const isInFront = usePanelActive()
  const paging = usePaging((when) => bottom.reportAgain(when), props)
  const feed = useFeed(paging, props)
  const isScrolled = shallowRef(false)
  let hasMoved = false
  const bottom = useBottom(scroller, {
    ...events,
    scrolled(distance) {
      hasMoved = true
      isScrolled.value = isFarDown(distance)
      events.scrolled(distance)
    },
  })

  const later = useLater()
  function refresh() {
    later(500, () => {
      events.pulledDown()
      void feed.refresh()
    })
  }
  void feed.more().then(events.loaded)

  /** Scrolls up to the start of a part that is out of sight; bars that stay don't cover it. */
  function reveal(part: HTMLElement | null) {
    if (!scroller.value || !part || !isInFront.value) return
    const start = tabs?.value?.getBoundingClientRect().bottom
    const hidden =
      (start ?? scroller.value.getBoundingClientRect().top) - part.getBoundingClientRect().top
    if (hidden > 0) scroller.value.scrollTop -= hidden
  }
  const showFirstRow = () => reveal(rowBox.value)
  // Rows that come late would begin under the bars as well. Nothing is measured before the first screen
  // stands: the page would be laid out twice.
  watch(
    () => feed.holder.data.length > 0,
    () => hasMoved && showFirstRow(),
    { flush: 'post' },
  )
  /** Starts anew at once, for other criteria. */
  async function reload(options?: { clears?: boolean }) {
    await feed.restart(options)
    // Before the new rows stand, the browser would follow one that was there already.
    await nextTick()
    showFirstRow()
    // The bars may grow with what was chosen, which the browser makes up for below them.
    void nextFrame().then(nextFrame).then(showFirstRow)
  }

  const exposed = {
    state: paging.state as Readonly<typeof paging.state>,
    rows: computed(() => feed.holder.data),
    setRows: feed.setRows,
    /** Takes newer records for the rows that stand. */
    renew: feed.renew,
    /** Takes rows out by their keys, once the server has them no longer. */
    remove: feed.remove,
    /** The server has so many rows less, though they still stand here. */
    movedUp: paging.movedUp,
    /** As if the rider had pulled the list down. */
    refresh,
    reload,
    /** Asks for the next page, as an arrival at the end does. */
    more() {
      const isAtEnd = paging.state.nomore || paging.state.empty
      if (!isAtEnd) void feed.more()
    },
    /** Asks again when the first page has failed, as for a tap on what is chosen already. */
    retry() {
      if (feed.holder.failed) void feed.more()
    },
    isScrolled,
    backToTop() {
      if (scroller.value === root.value) scroller.value?.scrollTo({ top: 0 })
      else reveal(top.value)
    },
  }
  return { root, scroller, state: paging.state, feed, refresh, exposed }
}
