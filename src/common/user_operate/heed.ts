import { computed, shallowRef } from 'vue'
import { $api } from '@/api/api'
import { emit, showToast } from '@/runtime'
import { changeMark, useMark } from '../asking/marks'
import { wait } from '../timing/wait'

interface Followed {
  openId?: string
  /** Absent where nobody can follow. */
  isHeed?: boolean
}

interface Manner {
  /** ms between the server's answer and the change on the screen. */
  delay?: number
  notice?: string
  done?: () => void
}

/**
 * Follows an author: `const { isHeed, loading, follow, unfollow } = useHeed(() => props.data)`.
 * `follow` and `unfollow` answer whether it is done.
 */
export function useHeed(author: () => Followed) {
  const state = useMark('heed', () => {
    const { openId = '', isHeed } = author()
    return { kind: 'USER', id: openId, state: { on: isHeed } }
  })
  const loading = shallowRef(false)

  async function change(on: boolean, { delay = 0, notice = '', done }: Manner = {}) {
    const { openId } = author()
    if (!openId) return false
    const call = on ? $api.userHeed : $api.userUnheed
    let isDone = false
    await changeMark('heed', 'USER', openId, async () => {
      loading.value = true
      try {
        const answer = await call({ openId })
        await wait(delay)
        if (answer.code !== 200) return answer
        isDone = true
        emit(on ? 'heedUser' : 'cancelHeedUser', openId)
        showToast(notice)
        done?.()
        return answer
      } finally {
        loading.value = false
      }
    })
    return isDone
  }

  return {
    isHeed: computed(() => state.value.on),
    loading,
    follow: (manner?: Manner) => change(true, manner),
    unfollow: (manner?: Manner) => change(false, manner),
  }
}
