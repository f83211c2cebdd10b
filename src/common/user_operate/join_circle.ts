import { computed, shallowRef } from 'vue'
import { $api } from '@/api/api'
import { isLost } from '@/api/refusal'
import { emit, showToast } from '@/runtime'
import { changeMark, setMark, useMark } from '../asking/marks'

interface Joinable {
  circleId?: number
  isJoin?: boolean
}

/**
 * Joins and leaves a circle, on every screen at once:
 * `const { isJoin, joining, join, quit } = useJoinCircle(() => props.circle)`.
 * `join` and `quit` answer whether it is done. `join('加入失败')` tells of every failure, not only
 * of a lost connection.
 */
export function useJoinCircle(circle: () => Joinable) {
  const state = useMark('join', () => {
    const { circleId = 0, isJoin = false } = circle()
    return { kind: 'MOTO_CIRCLE', id: circleId, state: { on: isJoin } }
  })
  const joining = shallowRef(false)

  async function change(on: boolean, failure?: string) {
    const { circleId } = circle()
    if (!circleId) return false
    const call = on ? $api.joinCircle : $api.quitCircle
    let done = false
    await changeMark('join', 'MOTO_CIRCLE', circleId, async () => {
      joining.value = true
      try {
        const request = call({ circleId })
        const answer = await (failure ? request.catch(() => undefined) : request)
        done = answer?.code === 200
        if (done) {
          setMark('join', 'MOTO_CIRCLE', circleId, { on })
          emit('ownCirclesChanged')
          showToast(on ? '加入成功' : '退出成功')
        } else if (failure) {
          showToast(failure, { icon: 'error' })
          if (isLost(answer)) emit('screenOutdated')
          return undefined
        }
        return answer
      } finally {
        joining.value = false
      }
    })
    return done
  }

  return {
    isJoin: computed(() => state.value.on!),
    joining,
    join: (failure?: string) => change(true, failure),
    quit: () => change(false),
  }
}
