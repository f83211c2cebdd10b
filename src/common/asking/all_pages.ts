import type { Answer, Paged, PageQuery } from '@/types/envelope'

/** All rows of a paged list, or the refusal of one of its pages. */
export async function allPages<Row>(
  ask: (page: PageQuery) => Promise<Answer<Paged<Row>>>,
): Promise<Answer<Row[]>> {
  const size = 20
  const all: Row[] = []
  let former = ''
  for (let page = 1; ; page++) {
    const { data, ...answer } = await ask({ page, size })
    if (answer.code !== 200) return { ...answer, data: [] }
    // A server without pages sends the whole list each time.
    const text = JSON.stringify(data.dataList)
    if (text === former) return { ...answer, data: all }
    former = text
    all.push(...data.dataList)
    if (data.dataList.length < size) return { ...answer, data: all }
  }
}
