/*
 * Mounts the line chart with small series and reads it the way a finger would, by sending pointer
 * events to its svg and collecting the lines of the tip. The first tests check which values are
 * shown at a place, also on a rotated page; the next one ties the reading place to a page's own
 * state, and the last feeds in poor data. Drawing follows the measured size, so the tests wait for
 * lines, tips or a width before going on.
 */
import { expect, test } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import type { ChartSeries } from '@/components/chart/chart'
import LineChart from '@/components/chart/line-chart.vue'
import { mount } from './mount'

/**
 * Power is measured at six speeds and runs 10, 17, 24, 31, 38, 45. Torque has three points, 300 to
 * 302, on the right-hand axis, so the two lines don't share all their x values.
 */
const dyno: ChartSeries[] = [
  {
    name: '马力',
    color: '#3b86f6',
    points: [2000, 3000, 4000, 5000, 6000, 7000].map((rpm, i) => [rpm, 10 + 7 * i] as const),
  },
  {
    name: '扭矩',
    color: '#02cc9d',
    axis: 'right',
    points: [2000, 4000, 6000].map((rpm, i) => [rpm, 300 + i] as const),
  },
]

/**
 * Coordinates are those of the window. The event bubbles, so a listener on an element around the
 * svg gets it too.
 */
function touch(host: HTMLElement, clientX: number, clientY: number, type = 'pointermove') {
  const event = new PointerEvent(type, { clientX, clientY, bubbles: true })
  host.querySelector('svg')!.dispatchEvent(event)
}
const tips = (host: HTMLElement) =>
  [...host.querySelectorAll('.tip li')].map((line) => line.textContent)

test.each([
  ['upright', ''],
  ['turned to landscape', 'transform: rotate(90deg)'],
])('a finger reads each line at its place, on a page %s', async (_, style) => {
  const { host } = await mount(() =>
    h('div', { style: `width: 300px; height: 300px; margin: 40px; ${style}` }, [
      h(LineChart, { series: dyno, width: '300px', height: '300px', legend: true }),
    ]),
  )
  // The touches are placed by the grid's measured box, so the chart must be drawn first.
  await expect.poll(() => host.querySelectorAll('path.line').length).toBe(2)
  const ends = () => host.querySelector('.grid')!.getBoundingClientRect()
  const { left, right, top, bottom } = ends()
  // Along the axis, wherever it points.
  const at = (part: number) => [left + part * (right - left), top + part * (bottom - top)] as const
  // From 2000 to 7000, 0.41 of the way is 4050. The nearest points are at 4000: 10 + 7 * 2 = 24
  // and 301.
  touch(host, ...at(0.41))
  await expect.poll(() => tips(host)).toEqual(['马力 24', '扭矩 301'])
  // The torque was measured up to 6000 only.
  touch(host, ...at(0.98))
  // 0.98 of the way is 6900, nearest to 7000, where power is 10 + 7 * 5 = 45.
  await expect.poll(() => tips(host)).toEqual(['马力 45'])
  touch(host, 0, 0, 'pointerleave')
  await expect.poll(() => tips(host)).toEqual([])
})

test('a page begins at a place of its own and is told where the finger is', async () => {
  // The page owns the reading place. It starts at day 1, whose price is 20, before any touch.
  const at = ref<number | undefined>(1)
  const prices = [30, 20, 25].map((price, day) => [day, price] as const)
  const Page = defineComponent(() => () => [
    h(LineChart, {
      series: [{ name: '价格', color: '#ff6100', fade: '#ffcfb2', area: true, points: prices }],
      xTicks: [0, 2],
      // Days count from 0, so the tick at 2 reads as the third.
      xText: (day: number) => `5月${day + 1}日`,
      readAt: at.value,
      'onUpdate:readAt': (x?: number) => (at.value = x),
    }),
  ])
  const { host } = await mount(Page)
  await expect.poll(() => tips(host)).toEqual(['价格 20'])
  expect(host.textContent).toContain('5月3日')
  const { right, top } = host.querySelector('svg')!.getBoundingClientRect()
  // The right edge of the svg still reads the last point, day 2.
  touch(host, right, top + 50)
  expect(at.value).toBe(2)
})

// One point gives both axes a span of zero, and a missing value has no height; neither may put NaN
// into the drawing.
test.each([
  ['no line', []],
  ['a line without points', [{ name: '', color: '', points: [] }]],
  ['one point', [{ name: '', color: '', points: [[1, 1]] }]],
  [
    'missing values',
    [
      {
        name: '',
        color: '',
        points: [
          [1, 1],
          [2, NaN],
          [3, 5],
        ],
      },
    ],
  ],
])('%s draws without a fault', async (_, series) => {
  const { host } = await mount(LineChart, { series })
  await expect.poll(() => host.querySelector('svg')!.clientWidth).toBeGreaterThan(0)
  // The tip is tried too, since reading a value can fail where drawing does not.
  touch(host, 100, 100)
  expect(host.innerHTML).not.toContain('NaN')
})
