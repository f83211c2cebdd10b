import { shallowRef } from 'vue'
import { $api } from '@/api/api'
import type { ReleaseCard } from '@/types/content'
import type { Id } from '@/types/envelope'

/** The short card of an item; it stays away when the item is gone. */
export function useSimpleCard(articleId: Id, articleType: string) {
  const card = shallowRef<ReleaseCard>()
  $api
    .getSimpleCard({ articleId, articleType })
    .then(({ code, data }) => code === 200 && (card.value = data))
    .catch((error) => console.log('getSimpleCard', error))
  return card
}
