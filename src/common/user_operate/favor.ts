/*
 * Lets the rider add an article to the favourites or remove it, by giving `useOperation` the two
 * server calls with their events and notices.
 */
import { $api } from '@/api/api'
import { useOperation, type Item } from './operate'

const steps = {
  add: { call: $api.favorV2, event: 'setFavor', notice: '收藏成功' },
  remove: { call: $api.unfavorV2, event: 'delFavor', notice: '取消收藏成功' },
} as const

/** `const { isFavor, favorCount, favor } = useFavor(() => props)` */
export function useFavor(
  item: () => Item & { isFavor?: boolean; favorCount?: number },
  confirm?: () => void,
) {
  const { isOn, count, toggle, add, remove } = useOperation(
    'favor',
    steps,
    () => {
      // The shared operation knows only `on` and `count`, so the item's own names are translated
      // here and back below.
      const { articleId, articleType, isFavor: on, favorCount: count } = item()
      return { articleId, articleType, on, count }
    },
    confirm,
  )
  return { isFavor: isOn, favorCount: count, favor: toggle, setFavor: add, delFavor: remove }
}
