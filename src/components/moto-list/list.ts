import {
  computed,
  inject,
  nextTick,
  shallowRef,
  useTemplateRef,
  watch,
  type ShallowUnwrapRef,
} from 'vue'
import { useLater } from '@/common/timing/later'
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

/** A list as its page holds it by a template ref. */
export type HeldList<Row extends object = any> = ShallowUnwrapRef<
  ReturnType<typeof useList<Row>>['exposed']
>

interface ListWatch extends ScrollWatch {
  /** The rider has pulled the list down, which loads it anew. */
  pulledDown: () => void
  /** The first page has come, or has failed. */
  loaded: () => void
}

/** The common part of all lists; their templates mark `root`, `top` and `rowBox`. */
export function useList<Row extends object>(props: FeedOptions<Row>, events: ListWatch) {
  const root = useTemplateRef<HTMLElement>('root')
  const top = useTemplateRef<HTMLElement>('top')
  const rowBox = useTemplateRef<HTMLElement>('rowBox')
  const scroller = useScroller(root)
  const tabs = inject(frameKey, undefined)?.tabs
  const isInFront = usePanelActive()
  const paging = usePaging((when) => bottom.reportAgain(when), props)
  const feed = useFeed(paging, props, () => {
    const rows = rowBox.value?.getBoundingClientRect()
    const screen = scroller.value?.getBoundingClientRect()
    if (!rows?.height || !screen) return [0, 1]
    return [screen.top, screen.bottom].map((edge) => (edge - rows.top) / rows.height)
  })
  const renewLater = useLater()
  const isScrolled = shallowRef(false)
  let hasMoved = false
  const bottom = useBottom(scroller, {
    ...events,
    scrolled(distance) {
      hasMoved = true
      isScrolled.value = isFarDown(distance)
      events.scrolled(distance)
      if (isInFront.value) renewLater(300, feed.renewNear)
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
  // Late rows would begin under the bars as well. Nothing is measured before the first screen
  // stands: the page would be laid out twice.
  watch(
    () => feed.holder.data.length > 0,
    () => hasMoved && showFirstRow(),
    { flush: 'post' },
  )
  /** Starts anew at once, for other criteria. */
  async function reload(options?: { clears?: boolean }) {
    await feed.restart(options)
    // Before the new rows are drawn, the browser would follow a former one.
    await nextTick()
    showFirstRow()
    // The bars may grow with the choice, and the browser scrolls to make up for it.
    void nextFrame().then(nextFrame).then(showFirstRow)
  }

  const exposed = {
    state: paging.state as Readonly<typeof paging.state>,
    rows: computed(() => feed.holder.data),
    setRows: feed.setRows,
    /** Asks for newer records of the rows on the screen. */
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
    /**
     * Asks again if the last page has failed, such as after a tap on the tab that is chosen
     * already.
     */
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
