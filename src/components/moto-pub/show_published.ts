import { whenConfirmed, type Steps } from '@/common/action'
import type { PageRoute } from '@/routes'
import type { Page, Query } from '@/runtime'
import type { Answer, Id } from '@/types/envelope'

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

/**
 * Publishes a form that is no draft, then shows what it has become, also beneath another page to which
 * the rider has gone on: a form that stayed would publish it once more.
 */
export async function publishAndShow<T>(
  { ask, wait }: Steps,
  call: Promise<Answer<T>>,
  show: (data: T) => Promise<void>,
  refusal?: string,
) {
  let shown = Promise.resolve()
  await ask(
    whenConfirmed(call, (data) => void (shown = show(data))),
    refusal,
  )
  await wait(shown)
}
