import type { SentComment } from '@/catalogue'
import { usePanelActive } from '@/components/moto-list/frame'
import { usePage } from '@/runtime'

type Content = Pick<SentComment, 'articleId' | 'articleType'>

/**
 * Several contents may be open at once, each with comments of its own: tells whether an event is
 * about this one. An event that names none is for the page in front.
 */
export function useOwnEvents(item: () => Content) {
  const page = usePage()
  const active = usePanelActive()
  const isInFront = () => page.shown && active.value
  return {
    isInFront,
    isMine({ articleId, articleType }: Content) {
      if (articleId === undefined) return isInFront()
      const own = item()
      return String(articleId) === String(own.articleId) && articleType === own.articleType
    },
  }
}
