/*
 * Lets the rider like an article or take the like back, by giving `useOperation` the two server
 * calls and their events.
 */
import { $api } from '@/api/api'
import { useOperation, type Item } from './operate'

/**
 * No notices here: unless `confirm` is given, a change shows only in the key and its count.
 */
const steps = {
  add: { call: $api.likeV2, event: 'setLike' },
  remove: { call: $api.unlikeV2, event: 'delLike' },
} as const

/** `const { isLike, likeCount, like } = useLike(() => props)` */
export function useLike(
  item: () => Item & { isLike?: boolean; likeCount?: number },
  confirm?: () => void,
) {
  const { isOn, count, toggle, add, remove } = useOperation(
    'like',
    steps,
    () => {
      const { articleId, articleType, isLike: on, likeCount: count } = item()
      return { articleId, articleType, on, count }
    },
    confirm,
  )
  return { isLike: isOn, likeCount: count, like: toggle, setLike: add, delLike: remove }
}
