import type { Answer, Paged, PageQuery } from '@/types/envelope'

/** Looks through a paged list for the first row that fits; refused with any of its pages. */
export async function findInPages<Row>(
  ask: (page: PageQuery) => Promise<Answer<Paged<Row>>>,
  fits: (row: Row) => boolean | Promise<boolean>,
): Promise<{ code: number; row?: Row }> {
  const size = 20
  for (let page = 1; ; page++) {
    const { code, data } = await ask({ page, size })
    if (code !== 200) return { code }
    const rows = data.dataList ?? []
    for (const row of rows) if (await fits(row)) return { code, row }
    if (rows.length < size) return { code }
  }
}
