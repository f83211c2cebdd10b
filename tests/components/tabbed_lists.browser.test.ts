/*
 * Tests lists behind tabs and the pager that holds their panels. The tabs themselves may come from
 * a request, and each tab then loads its own rows when it is first shown, so the tests keep a
 * record of who was asked and in which order. Failed or outdated answers for the tabs, tabs
 * without rows, and commands to the current list are played through. The last test uses the pager
 * alone and checks that a panel keeps its element when its index changes.
 */
import { expect, test, vi } from 'vitest'
import { h, ref } from 'vue'
import MotoPager from '@/components/moto-list/moto-pager.vue'
import TabbedLists from '@/components/moto-list/tabbed-lists.vue'
import { emit } from '@/runtime'
import { mount, settled } from './mount'

test('each tab has a list of its own, asked for when it is first shown', async () => {
  const asked: string[] = []
  const component = ref()
  // One answer for each request of the tabs: the first fails and brings up 点击重试, the second is
  // used up by the tap on it.
  const answers = [{ code: 500 }, { code: 200, data: [{ name: '我发布的' }, { name: '我参加的' }] }]
  const { host } = await mount({
    render: () =>
      h(
        TabbedLists as any,
        {
          ref: component,
          tabs: async () => answers.shift(),
          field: 'releaseList',
          pageSize: 20,
          rowKey: 'id',
          fetch: async ({ page, size }: any, { name }: any) => {
            asked.push(`${name} ${page}/${size}`)
            // The rows lie beside other data, and `field` tells the list where to find them.
            return { code: 200, data: { keys: [], releaseList: [{ id: 1 }, { id: 2 }] } }
          },
        },
        { default: ({ row, tab }: any) => h('p', `${tab.name} ${row.id}`) },
      ),
  })
  const rows = () => [...host.querySelectorAll('p')].map((p) => p.textContent)

  await vi.waitFor(() => expect(host.textContent).toContain('点击重试'))
  host.querySelector<HTMLElement>('.failed')!.click()
  await vi.waitFor(() => expect(rows()).toContain('我发布的 2'))
  // The second tab has not been shown yet, so nothing was asked for it.
  expect(asked).toEqual(['我发布的 1/20'])

  host.querySelectorAll<HTMLElement>('[role=tab]')[1]!.click()
  await vi.waitFor(() => expect(rows()).toContain('我参加的 2'))
  // `list` is that of the tab in sight. Both tabs have a row with id 1, and just the one in the
  // second tab may go.
  component.value.list.remove([1])
  await vi.waitFor(() => expect(rows()).not.toContain('我参加的 1'))
  expect(rows()).toContain('我发布的 1')
  // Loading anew starts at page 1 again and brings back the removed row.
  component.value.list.reload()
  await vi.waitFor(() => expect(rows()).toContain('我参加的 1'))
  expect(asked).toEqual(['我发布的 1/20', '我参加的 1/20', '我参加的 1/20'])
})

test('a tab without rows is asked again when it is shown again, one with rows is not', async () => {
  // Here `fetch` returns the bare rows instead of a wrapped answer; the list takes both.
  const fetch = vi.fn(async (_page: object, { name }: any) => (name === '全部' ? [{ id: 1 }] : []))
  const tabs = [{ name: '全部' }, { name: '已下架' }]
  const { host } = await mount({
    render: () => h(TabbedLists as any, { tabs, fetch }, { default: ({ row }: any) => row.id }),
  })
  const asked = () => fetch.mock.calls.map(([, { name }]) => name)
  const show = async (tab: number) => {
    host.querySelectorAll<HTMLElement>('[role=tab]')[tab]!.click()
    await settled(asked)
  }
  // 全部 is loaded on opening. The way 1, 0, 1, 0 asks for the empty 已下架 at both visits and not
  // again for 全部, which makes three requests.
  for (const tab of [1, 0, 1, 0]) await show(tab)
  expect(asked()).toEqual(['全部', '已下架', '已下架'])
})

test('tabs come with the login, though the guest is refused only after it', async () => {
  let refuse!: (answer: object) => void
  // The guest's request stays open, and the login starts a second one that is answered first.
  const answers = [
    new Promise<object>((resolve) => (refuse = resolve)),
    { code: 200, data: [{ name: '我发布的' }] },
  ]
  const props = { tabs: async () => answers.shift(), fetch: async () => [{ id: 1 }], rowKey: 'id' }
  const { host } = await mount({ render: () => h(TabbedLists as any, props, () => h('p', '一')) })
  emit('login')
  await expect.poll(() => host.querySelector('p')?.textContent).toBe('一')
  // The refusal belongs to the request from before the login, so it must not replace the tabs with
  // an error.
  refuse({ code: 406 })
  await settled(() => host.getBoundingClientRect())
  expect(host.textContent).not.toContain('点击重试')
})

test('a panel that only changes its place stays in sight, as it was', async () => {
  const keys = ref(['a', 'b', 'c'])
  const current = ref(1)
  const { host } = await mount({
    render: () =>
      h(
        MotoPager,
        {
          count: keys.value.length,
          keys: keys.value,
          modelValue: current.value,
          'onUpdate:modelValue': (index: any) => (current.value = index),
        },
        { default: ({ index }: any) => h('input', { name: keys.value[index] }) },
      ),
  })
  const field = await vi.waitUntil(() => host.querySelector<HTMLInputElement>('[name=b]'))
  await settled(() => field.getBoundingClientRect())
  // Written into the element itself and unknown to Vue, as is the position: keeping both depends
  // on the same element staying in place.
  field.value = 'written'
  // A new panel before b moves it from index 1 to 2, and the page changes `current` in the same
  // tick. The pager has to see this as the same panel, not as a turn to another one.
  keys.value = ['a', 'new', 'b', 'c']
  current.value = 2
  await vi.waitFor(() => expect(host.querySelectorAll('section')).toHaveLength(4))
  // Measured as soon as the fourth panel exists, so a slide to the new place would show here.
  expect(field.getBoundingClientRect().left).toBeCloseTo(0, 0)
  await settled(() => field.getBoundingClientRect())
  expect(current.value).toBe(2)
  expect(host.querySelector('[name=b]')).toBe(field)
  // Just b has ever been filled: on the way from 1 to 2 no neighbour was shown.
  expect([...host.querySelectorAll('input')].map(({ name }) => name)).toEqual(['b'])
  expect(field.getBoundingClientRect().left).toBeCloseTo(0, 0)
})
