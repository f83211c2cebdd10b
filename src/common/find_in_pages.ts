import type { Answer, Paged, PageQuery } from '@/types/envelope'

/** Looks through a paged list for the first row that fits. A page that is refused ends the search. */
export async function findInPages<Row>(
  ask: (page: PageQuery) => Promise<Answer<Paged<Row>>>,
  fits: (row: Row) => boolean | Promise<boolean>,
): Promise<Answer<Row | undefined>> {
  const size = 20
  for (let page = 1; ; page++) {
    const { data, ...answer } = await ask({ page, size })
    if (answer.code !== 200) return { ...answer, data: undefined }
    const rows = data.dataList ?? []
    for (const row of rows) if (await fits(row)) return { ...answer, data: row }
    if (rows.length < size) return { ...answer, data: undefined }
  }
}
