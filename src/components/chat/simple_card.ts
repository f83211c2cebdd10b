import { $api } from '@/api/api'
import { useAnswer } from '@/common/asking/answer'
import type { Id } from '@/types/envelope'

/** The short card of an item; none when the item is gone. */
export const useSimpleCard = (articleId: Id, articleType: string) =>
  useAnswer(() => $api.getSimpleCard({ articleId, articleType })).data
