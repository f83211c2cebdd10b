/*
 * Exercises the list with a column of letters at its side: touching a letter scrolls the list, and
 * scrolling marks a letter. Two tests mount the brand list with a faked fetch, and the last one
 * mounts the bare index with slots of its own. Touches are pointer events sent to the column at
 * the height of a chosen element, and the results are read from scrollTop, the marked letter and
 * the bubble.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { h, ref } from 'vue'
import LetterIndex from '@/components/base/letter-index.vue'
import MotoBrandIndexList from '@/components/moto-lib/moto-brand-indexList.vue'
import { mount } from './mount'

afterEach(() => void vi.restoreAllMocks())

/**
 * Gives four letters of unequal length: three brands under B, twelve under D, one each under F and
 * K. A brand's id is its place in this list.
 */
const names = ['B1', 'B2', 'B3', ...Array.from({ length: 12 }, (_, i) => `D${i}`), 'F1', 'K1']
const brands = names.map((brandName, brandId) => ({ aleph: brandName[0], brandId, brandName }))

async function brandList(body: unknown) {
  // A new Response for each call, because a body can be read only once.
  vi.spyOn(window, 'fetch').mockImplementation(async () => Response.json(body))
  const picked: any[] = []
  const { host } = await mount({
    render: () =>
      h('div', { style: 'height: 600px' }, [
        h(MotoBrandIndexList, {
          // The list is loaded by this call. Vue also calls the function with null when the list
          // goes away, hence the question mark.
          ref: (list: any) => list?.showIndexList(),
          onClickBrand: (brand) => picked.push(brand),
        }),
      ]),
  })
  await vi.waitFor(() => expect(window.fetch).toHaveResolved())
  return { host, picked }
}

/** Events made by a script can't capture the pointer. */
function finger(column: Element) {
  vi.spyOn(column, 'setPointerCapture').mockReturnValue()
  vi.spyOn(column, 'hasPointerCapture').mockReturnValue(true)
  // The returned function sends the event at the middle height of the given element, wherever that
  // lies.
  return (type: string, at: Element) => {
    const { y, height } = at.getBoundingClientRect()
    column.dispatchEvent(new PointerEvent(type, { clientY: y + height / 2 }))
  }
}

test('a finger on the column leads through the letters, and scrolling marks them', async () => {
  const { host, picked } = await brandList({ BrandList: brands })
  await vi.waitFor(() => expect(host.querySelectorAll('.column span')).toHaveLength(4))
  const scroller = host.querySelector('.scroller')!
  // Takes the second and fourth letters, D and K, and skips B and F.
  const [, d, , k] = host.querySelectorAll('.column span')
  const marked = () => host.querySelector('.column .active')?.textContent
  const sectionTop = (letter: string) =>
    host.querySelector<HTMLElement>(`[data-letter=${letter}]`)!.offsetTop
  expect(marked()).toBe('B')

  const touch = finger(host.querySelector('.column')!)
  touch('pointerdown', d!)
  await vi.waitFor(() => expect(host.querySelector('.bubble')?.textContent).toBe('D'))
  expect(scroller.scrollTop).toBe(sectionTop('D'))
  // Off the letters the bubble goes, while the list stays where the last letter put it.
  touch('pointermove', host.querySelector('.search')!)
  await vi.waitFor(() => expect(host.querySelector('.bubble')).toBeNull())
  expect(scroller.scrollTop).toBe(sectionTop('D'))
  touch('pointermove', k!)
  touch('lostpointercapture', k!)
  // The last letters can't reach the top; the touched one stays marked all the same.
  await expect.poll(() => [marked(), host.querySelector('.bubble')]).toEqual(['K', null])

  // Exactly at the top of D the mark is still B; farther into the section it becomes D.
  scroller.scrollTop = sectionTop('D')
  await vi.waitFor(() => expect(marked()).toBe('B'))
  scroller.scrollTop = sectionTop('D') + 300
  await vi.waitFor(() => expect(marked()).toBe('D'))
  // Pressed and let go without a pause, the touch must not move the list. The 80 ms leave time for
  // a late jump to show.
  touch('pointerdown', d!)
  touch('lostpointercapture', k!)
  await new Promise((resolve) => setTimeout(resolve, 80))
  expect(scroller.scrollTop).toBe(sectionTop('D') + 300)

  for (const brand of [...host.querySelectorAll<HTMLElement>('[data-letter] button')].slice(0, 2))
    brand.click()
  // The second brand was given with aleph 'B' as well, but is handed out with an empty one. Only
  // the first of a letter keeps it.
  expect(picked).toMatchObject([
    { brandId: 0, aleph: 'B' },
    { brandId: 1, aleph: '' },
  ])
})

test('a file without a list of brands can be asked for again', async () => {
  // The list is an object instead of an array here, which must end in the offer to retry.
  const { host } = await brandList({ BrandList: {} })
  await expect.poll(() => host.textContent).toContain('点击重试')
})

test('what comes late above the letters moves neither the list nor its mark', async () => {
  const head = ref(100)
  const groups = ['A', 'B', 'C'].map((letter) => ({ letter, rows: [1, 2, 3, 4, 5, 6, 7, 8] }))
  const { host } = await mount({
    render: () =>
      h('div', { style: 'height: 400px; display: flex' }, [
        h(
          LetterIndex as any,
          { groups, heights: [60, 120] },
          {
            // The margin grows along with the height, from 100 + 10 to 180 + 18, so the list has
            // to make up for 88 px and not just 80.
            head: () =>
              h('div', { style: `height: ${head.value}px; margin-bottom: ${head.value / 10}px` }),
            row: () => h('div', { style: 'height: 62px' }),
          },
        ),
      ]),
  })
  const section = host.querySelector<HTMLElement>('[data-letter=B]')!
  const place = () => section.getBoundingClientRect().top
  const marked = () => host.querySelector('.column .active')?.textContent
  const scroller = host.querySelector('.scroller')!
  // Scrolling makes sense only once the rows are laid out; 24 rows of 62 px come to 1488.
  await expect.poll(() => scroller.scrollHeight).toBeGreaterThan(1000)
  // Two px past the top of B, enough for B to be the marked letter.
  scroller.scrollTop = section.offsetTop + 2
  await expect.poll(marked).toBe('B')
  const before = place()
  head.value = 180
  // Measured against the window, the section must return to where it was, although everything
  // above it has grown.
  await expect.poll(() => head.value === 180 && place()).toBe(before)
  expect(marked()).toBe('B')
})
