import type { SentComment } from '@/catalogue'
import { usePanelActive } from '@/components/moto-list/frame'
import { usePage } from '@/runtime'

type Home = Pick<SentComment, 'articleId' | 'articleType'>

/**
 * Several contents may be open at once, each with comments of its own: tells whether an event is
 * about this one. An event that names none is for the page in front.
 */
export function useOwnEvents(item: () => Home) {
  const page = usePage()
  const active = usePanelActive()
  const isInFront = () => page.shown && active.value
  return {
    isInFront,
    isMine({ articleId, articleType }: Home) {
      if (articleId === undefined) return isInFront()
      const mine = item()
      return String(articleId) === String(mine.articleId) && articleType === mine.articleType
    },
  }
}
