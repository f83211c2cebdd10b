import type { PageRoute } from '@/routes'
import type { Page, Query } from '@/runtime'
import type { Id } from '@/types/envelope'

/** Puts the published post in the editor's place. An older page of the same post below closes. */
export async function showPublished(
  editor: Page,
  route: PageRoute,
  articleId: Id,
  query: Query = { id: articleId },
) {
  // The rider has gone back, and may be looking at the older page.
  if (editor.state.leaving) return
  const { opener } = editor
  await editor.replace(route, query)
  if (opener?.route !== route) return
  const { id, articleId: videoId } = opener.query
  if ((id || videoId) === String(articleId)) opener.close()
}
