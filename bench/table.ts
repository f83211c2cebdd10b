/*
 * Draws a table that compares motors, with Vue render functions and plain div elements. The ids in
 * the page's address go into one signed request, sent during setup. Its answer replaces the
 * shallow ref as a whole, which redraws every row.
 */
import { createApp, defineComponent, h, shallowRef } from 'vue'
import { sign } from '@/api/sign'
import type { ParamsTable } from '@/types/compare'
import './table.css'

performance.mark('script')
const { ids: motorIds } = Object.fromEntries(new URLSearchParams(location.search))

const Table = defineComponent(() => {
  const table = shallowRef<ParamsTable>()
  async function load() {
    const query: Record<string, any> = { motorIds }
    // Signing takes the query as it stands here, so a field added later would go out unsigned.
    Object.assign(query, sign(query))
    const answer = await fetch(`/api/motorLib/motorParamsV2?${new URLSearchParams(query)}`)
    table.value = (await answer.json()).data
  }
  void load()
  const line = (key: string, cells: (string | undefined)[]) =>
    h(
      'div',
      { key, class: 'row' },
      cells.map((cell) => h('div', cell)),
    )
  return () => {
    const { motorParamsList = [], motorParamsKey = {}, motorConfigureKey = {} } = table.value ?? {}
    return h('main', [
      ...Object.entries(motorParamsKey).map(([key, { name }]) =>
        line(key, [name, ...motorParamsList.map(({ motorParams }) => motorParams[key] || '-')]),
      ),
      ...Object.entries(motorConfigureKey).map(([key, { configureName }]) =>
        line(key, [
          configureName,
          ...motorParamsList.map(({ motorConfigures }) => {
            // No item gives '-'; an item with an empty value falls back on isNormal.
            const item = motorConfigures[key]
            return item ? item.value || (item.isNormal ? '标配' : '选配') : '-'
          }),
        ]),
      ),
    ])
  }
})

createApp(Table).mount('#app')
