import type { Page } from 'playwright-core'

/** What the server answers to the rider who is logged in. */
export const call = (page: Page, path: string) =>
  page.evaluate(async (path) => {
    const token = JSON.parse(localStorage.getItem('quorvel.token')!)
    return (await (await fetch(`/api/${path}`, { headers: { token } })).json()).data
  }, path)

interface Draft {
  draftId: number
  title: string
  content: string
}

/** The rider's drafts of posts and long posts, newest first. */
export async function drafts(page: Page): Promise<Draft[]> {
  const { draftList } = await call(page, 'common/getDraftList?articleType=CIRCLE&page=1&size=100')
  return draftList.dataList
}
