/*
 * Likes a comment or takes the like back. The state comes from the shared mark of that comment,
 * and `like` changes the mark only once the server has answered with 200.
 */
import { $api } from '@/api/api'
import { changeMark, setMark, useMark } from '../asking/marks'

interface Liked {
  commentId?: number
  isLike?: boolean
  likeCount?: number
}

/** `const { state, like } = useCommentLike(() => comment)` */
export function useCommentLike(comment: () => Liked) {
  const state = useMark('like', () => {
    const { commentId: id = 0, isLike: on = false, likeCount: count } = comment()
    return { kind: 'COMMENT', id, state: { on, count } }
  })

  function like() {
    const { commentId = 0 } = comment()
    void changeMark('like', 'COMMENT', commentId, async () => {
      const { on, count } = state.value
      const answer = await $api.likeComment({ commentId, type: on ? 0 : 1 })
      if (answer.code !== 200) return answer
      // A count that isn't known stays unknown; otherwise 4 becomes 5 on liking and 3 on taking
      // back.
      const changed = count === undefined ? count : count + (on ? -1 : 1)
      setMark('like', 'COMMENT', commentId, { on: !on, count: changed })
      return answer
    })
  }
  return { state, like }
}
