/*
 * Drives the header lists with touches sent through the browser's own debugging protocol and
 * measures where things end up on the screen. `screen` builds a header, a strip of tabs and two
 * lists that all share one scroller, and `drag` moves a finger over them and waits until the rows
 * have come to rest. The checks compare `scrollTop` with positions measured from the foot of the
 * tabs. Later tests mount simpler frames to cover growing content, reloads, closing and nested
 * swipes.
 */
import { expect, test, vi } from 'vitest'
import { cdp } from 'vitest/browser'
import { h, ref } from 'vue'
import HeaderListBase from '@/components/moto-list/moto-header-list-base.vue'
import HeaderList from '@/components/moto-list/moto-header-list-bg.vue'
import MotoList from '@/components/moto-list/moto-list.vue'
import MotoPager from '@/components/moto-list/moto-pager.vue'
import NavShell from '@/components/moto-nav/nav-shell.vue'
import TabStrip from '@/components/moto-tabs/tab-strip.vue'
import { mount, settled } from './mount'

/**
 * The height expected of the bar in `NavShell`. The tabs rest at 44 + 150 = 194 while the header
 * is in view and stop at 44 once it has scrolled away.
 */
const bar = 44
const headHeight = 150

/** A finger that drags without a flick. */
async function drag(dx: number, dy: number, hold?: () => unknown) {
  // Input sent over the protocol is handled like a real finger, so the browser scrolls by itself.
  // Touch events dispatched from a script would reach the listeners but scroll nothing.
  const send = (type: string, x = 0, y = 0) =>
    (cdp() as any).send('Input.dispatchTouchEvent', {
      type,
      touchPoints: type === 'touchEnd' ? [] : [{ x, y }],
    })
  // The path is centred on one point of the window: a `dy` of -400 runs from 680 up to 280. Longer
  // drags must still fit into the window.
  const from = { x: 195 - dx / 2, y: 480 - dy / 2 }
  await send('touchStart', from.x, from.y)
  for (let step = 1; step <= 20; step++) {
    await send('touchMove', from.x + (dx * step) / 20, from.y + (dy * step) / 20)
    await new Promise((resolve) => setTimeout(resolve, 16))
  }
  // The finger rests before it lifts, so its speed has dropped and no momentum carries the list
  // further. Expected positions would vary otherwise.
  await new Promise((resolve) => setTimeout(resolve, 150))
  // Runs while the finger is still down, which lets a test look at both panels halfway through a
  // swipe.
  await hold?.()
  await send('touchEnd')
  await settled(() => [...document.querySelectorAll('p')].map((p) => p.getBoundingClientRect()))
}

/** A header above two tabs with a list each. */
async function screen(counts = [10, 10], props: object = {}) {
  const current = ref(0)
  // Each tab gets its own fetch, and the type in the row's text tells which tab a row belongs to.
  const rows = (panel: number) => async () =>
    Array.from({ length: counts[panel]! }, (_, id) => ({ id, type: `T${panel}` }))
  const { host } = await mount({
    render: () =>
      h(HeaderList as any, props, {
        header: () => [
          h(NavShell, null, () => 'bar'),
          h('div', { class: 'picture', style: `height: ${headHeight}px` }, 'head'),
        ],
        tabs: () => h('div', { class: 'strip', style: 'height: 50px' }, 'tabs'),
        list: () =>
          h(
            MotoPager,
            {
              count: 2,
              modelValue: current.value,
              'onUpdate:modelValue': (index: any) => (current.value = index),
            },
            {
              default: ({ index }: any) =>
                h(
                  MotoList as any,
                  { fetch: rows(index), supportRefresh: false },
                  {
                    default: ({ row }: any) =>
                      h('p', { style: 'height: 200px; margin: 0' }, `${row.type}-${row.id}`),
                  },
                ),
            },
          ),
      }),
  })
  await vi.waitFor(() => expect(host.textContent).toContain('T0-0'))
  const scroller = host.querySelector<HTMLElement>('.scroller')!
  return {
    host,
    current,
    scroller,
    tabsTop: () => Math.round(host.querySelector('.strip')!.getBoundingClientRect().top),
    /** Where a row begins on the screen, from the window's left and the tabs' foot. */
    row(name: string) {
      const row = [...host.querySelectorAll('p')].find((p) => p.textContent === name)!
      const { left, top } = row.getBoundingClientRect()
      // Rows are measured from the foot of the tabs: 0 is directly beneath them, and a negative
      // top means hidden behind them.
      const foot = host.querySelector('.strip')!.getBoundingClientRect().bottom
      return { left: Math.round(left), top: Math.round(top - foot) }
    },
  }
}

test('one gesture scrolls the header away and the rows on, under the tabs', async () => {
  const { scroller, tabsTop, row } = await screen()
  expect(tabsTop()).toBe(bar + headHeight)
  await drag(0, -400)
  // The same gesture goes past the 150 of the header and on into the rows, without a second touch.
  expect(scroller.scrollTop).toBeGreaterThan(headHeight + 100)
  expect(tabsTop()).toBe(bar)
  // At rest the first row lies directly under the tabs. After the tabs have stopped, it moves on
  // by what exceeds the header: a `scrollTop` of 400 would give 150 - 400 = -250.
  expect(row('T0-0').top).toBe(headHeight - scroller.scrollTop)
})

test('only a pull at its very top loads it anew', async () => {
  const refresh = vi.fn()
  const { scroller, tabsTop } = await screen([10, 10], { supportRefresh: true, onRefresh: refresh })
  await drag(0, 400)
  expect(refresh).toHaveBeenCalledTimes(1)
  // The tabs have to be back in their place after the refresh before the next drag starts.
  await vi.waitFor(() => expect(tabsTop()).toBe(bar + headHeight))
  await drag(0, -400)
  expect(tabsTop()).toBe(bar)
  // Half the way back doesn't reach the top, so this downward pull is ordinary scrolling and must
  // not refresh.
  await drag(0, 200)
  expect(scroller.scrollTop).toBeGreaterThan(0)
  expect(refresh).toHaveBeenCalledTimes(1)
})

test('a sideways drag shows the neighbour, and each tab keeps its place', async () => {
  const { scroller, tabsTop, row, current } = await screen()
  await drag(0, -400)
  const first = scroller.scrollTop
  await drag(-250, 0)
  expect(current.value).toBe(1)
  // A tab not visited before starts with its first row right under the tabs, and the header stays
  // hidden.
  await vi.waitFor(() => expect(row('T1-0')).toEqual({ left: 0, top: 0 }))
  expect(tabsTop()).toBe(bar)

  await drag(0, -200)
  const second = scroller.scrollTop
  // While T0 is still being pulled in from the left, its rows must already stand at their
  // remembered height. If they were placed after the release, they would jump before the rider's
  // eyes.
  await drag(250, 0, () => {
    const { left, top } = row('T0-0')
    expect(left).toBeLessThan(0)
    expect(left).toBeGreaterThan(-innerWidth / 2)
    expect(top).toBe(headHeight - first)
  })
  // Both lists share one scroller, so its position is exchanged when the tab changes.
  expect([current.value, scroller.scrollTop]).toEqual([0, first])
  // A change made without a finger has to restore the places in the same way.
  current.value = 1
  await vi.waitFor(() => expect(scroller.scrollTop).toBe(second))
  expect(row('T1-0')).toEqual({ left: 0, top: headHeight - second })
  current.value = 0
  await vi.waitFor(() => expect(row('T0-0')).toEqual({ left: 0, top: headHeight - first }))
})

test('a key in the tabs that takes the focus leaves the rows where they are', async () => {
  const { host, scroller } = await screen()
  // Ten rows of 200 make 2000, and header and tabs come on top, so a greater height means the rows
  // are there and 800 can be reached.
  await expect.poll(() => scroller.scrollHeight).toBeGreaterThan(2000)
  scroller.scrollTop = 800
  const strip = host.querySelector<HTMLElement>('.strip')!
  strip.tabIndex = 0
  strip.focus()
  // Focusing or scrolling to the strip could make the browser move the scroller to where the strip
  // would lie without sticking. It is visible already, so nothing may move.
  strip.scrollIntoView({ block: 'nearest' })
  expect(scroller.scrollTop).toBe(800)
})

test('with the header in view a change of tab leaves it where it is', async () => {
  const { scroller, current, row } = await screen([10, 0])
  await drag(0, -100)
  const top = scroller.scrollTop
  // Less than 150 means that part of the header is still to be seen. In that state the two tabs
  // share the position instead of each returning to its own.
  expect(top).toBeLessThan(headHeight)
  await drag(-250, 0)
  expect([current.value, scroller.scrollTop]).toEqual([1, top])

  // Without rows there is nothing to scroll to beyond the tabs' place under the bar.
  await drag(0, -400)
  expect(scroller.scrollTop).toBe(headHeight)
  await drag(250, 0)
  // The first tab had been left with the header partly in view. That place no longer exists once
  // the header is gone, so its rows begin right under the tabs.
  expect(row('T0-0')).toEqual({ left: 0, top: 0 })
})

test.each([true, false])(
  'a picture that arrives above leaves the rows where they are (anchoring: %s)',
  async (anchoring) => {
    vi.spyOn(CSS, 'supports').mockReturnValue(anchoring)
    const { host, scroller, row } = await screen()
    // With the browser's own scroll anchoring switched off, nothing but the component can hold the
    // rows in place.
    if (!anchoring) scroller.style.overflowAnchor = 'none'
    await vi.waitFor(() => expect(scroller.scrollHeight).toBeGreaterThan(2000))
    scroller.scrollTo({ top: 500 })
    await new Promise(requestAnimationFrame)
    const before = row('T0-3')
    // The header loses 70 pixels, so for the row to stay the scroller has to go from 500 to 430.
    host.querySelector<HTMLElement>('.picture')!.style.height = '80px'
    await new Promise((resolve) => setTimeout(resolve, 100))
    expect(row('T0-3')).toEqual(before)
    // No hook in this module resets spies, so the one on `CSS.supports` is removed here, before
    // the next test mounts anything.
    vi.restoreAllMocks()
  },
)

test('pictures that grow above a comment leave it in its place where the browser does not care', async () => {
  vi.spyOn(CSS, 'supports').mockReturnValue(false)
  const picture = ref(200)
  const { host } = await mount({
    render: () =>
      h(HeaderListBase, null, {
        header: () => h('div', { style: `height: ${picture.value}px` }),
        list: () => h('p', { style: 'height: 3000px; margin: 0' }, 'comments'),
      }),
  })
  const scroller = host.querySelector<HTMLElement>('.scroller')!
  scroller.style.overflowAnchor = 'none'
  const place = () => host.querySelector('p')!.getBoundingClientRect().top
  await settled(place)
  scroller.scrollTop = 500
  const before = place()
  picture.value = 850
  // The header grew from 200 to 850, that is by 650, and 500 + 650 = 1150 keeps the comment at the
  // same height on the screen.
  await expect.poll(() => scroller.scrollTop).toBe(1150)
  expect(place()).toBe(before)
  vi.restoreAllMocks()
})

test('a list that the rider was led to stays there while its head and its rows arrive', async () => {
  const [picture, rows] = [ref(900), ref(100)]
  const frame = ref()
  const { host } = await mount({
    render: () =>
      h(
        HeaderListBase,
        { ref: frame },
        {
          header: () => h('div', { style: `height: ${picture.value}px` }),
          list: () => h('p', { style: `height: ${rows.value}px; margin: 0` }, 'comments'),
        },
      ),
  })
  const scroller = host.querySelector<HTMLElement>('.scroller')!
  const place = () => host.querySelector('p')!.getBoundingClientRect().top
  const top = place()
  // The jump comes while the list is 100 high, which may leave too little to scroll. The target
  // has to be remembered until the rows arrive and it can be reached.
  frame.value.jumpToListBody()
  rows.value = 3000
  // At the start the list lay below a header of 900. Led to its body, it has moved up by just that
  // much.
  await expect.poll(place).toBe(top - 900)
  picture.value = 1500
  // The header grows above the list by 600, and the position follows it to the full 1500.
  await expect.poll(() => scroller.scrollTop).toBe(1500)

  // A touch ends the hold on the list. From here the rider's own position at 0 counts, and a
  // growing header must not pull it away.
  scroller.dispatchEvent(new Event('pointerdown', { bubbles: true }))
  scroller.scrollTop = 0
  picture.value = 1600
  await settled(place)
  expect(scroller.scrollTop).toBe(0)
})

// From 1000 the reader is deep in the rows; from 180 just 30 beyond the header of 150. Both must
// end at the start of the new order.
test.each([1000, 180])(
  'rows of another order are read from the first one, from %s px',
  async (from) => {
    const list = ref()
    const rows = Array.from({ length: 10 }, (_, id) => ({ id }))
    const { host } = await mount({
      render: () =>
        h(HeaderList as any, null, {
          header: () => h('div', { style: `height: ${headHeight}px` }),
          tabs: () => h('div', { class: 'strip', style: 'height: 50px' }),
          list: () =>
            h(
              MotoList as any,
              { ref: list, fetch: async () => [...rows], supportRefresh: false },
              { default: ({ row }: any) => h('p', { style: 'height: 200px; margin: 0' }, row.id) },
            ),
        }),
    })
    const scroller = host.querySelector<HTMLElement>('.scroller')!
    await expect.poll(() => scroller.scrollHeight).toBeGreaterThan(2000)
    scroller.scrollTop = from
    await settled(() => scroller.scrollTop)
    // The array is reversed in place, but the fetch hands out a copy, so the rows shown change
    // with the reload and not before.
    rows.reverse()
    await list.value.reload()
    const first = host.querySelector('p')!
    await settled(() => first.getBoundingClientRect().top)
    expect(first.textContent).toBe('9')
    const foot = host.querySelector('.strip')!.getBoundingClientRect().bottom
    // The first row may lie lower if the header is in view, but no part of it may be hidden behind
    // the tabs.
    expect(first.getBoundingClientRect().top).toBeGreaterThanOrEqual(foot)
  },
)

test('a closed page may still be told that it has scrolled', async () => {
  const { page, host } = await mount(HeaderListBase)
  // Collected while the page is open, since its elements are removed from the document on closing.
  const parts = [...host.querySelectorAll('*')]
  // An error thrown in a listener doesn't reach the caller of `dispatchEvent`; it is reported to
  // the window, where this handler counts it. Preventing the default keeps it from being reported
  // further.
  const failed = vi.fn((event: Event) => event.preventDefault())
  addEventListener('error', failed)
  page.close()
  await vi.waitFor(() => expect(host.isConnected).toBe(false))
  for (const part of parts) part.dispatchEvent(new Event('scroll'))
  removeEventListener('error', failed)
  expect(failed).not.toHaveBeenCalled()
})

test('a row that has nothing to scroll leaves a swipe to the panels around it', async () => {
  const current = ref(0)
  const choose = (index?: number) => (current.value = index!)
  // A single tab fits into the strip without scrolling. The strip fills its panel, so the finger
  // is meant to come down on it and not beside it.
  const row = () => h(TabStrip as any, { list: ['one'], current: 0, style: 'height: 100%' })
  await mount({
    render: () =>
      h(
        MotoPager,
        { count: 2, modelValue: current.value, 'onUpdate:modelValue': choose },
        { default: row },
      ),
  })
  await drag(-250, 0)
  await expect.poll(() => current.value).toBe(1)
})
