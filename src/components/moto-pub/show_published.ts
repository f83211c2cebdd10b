import type { PageRoute } from '@/routes'
import type { Page } from '@/runtime'
import type { Id } from '@/types/envelope'

/** Puts the published post in the editor's place. An older page of the same post below closes. */
export async function showPublished(editor: Page, route: PageRoute, articleId: Id) {
  const { opener } = editor
  await editor.replace(route, { id: articleId })
  if (opener?.route === route && opener.query.id === String(articleId)) opener.close()
}
