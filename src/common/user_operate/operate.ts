import { computed } from 'vue'
import type { CountChange } from '@/catalogue'
import { emit, showToast } from '@/runtime'
import type { ContentLink } from '@/types/content'
import type { Answer } from '@/types/envelope'
import { changeMark, useMark } from '../asking/marks'

export interface Item {
  articleId: number | string
  articleType: string
}

interface Step {
  call: (link: ContentLink) => Promise<Answer>
  /** Sent when the server has confirmed; every screen that shows the item follows it. */
  event: 'setLike' | 'delLike' | 'setFavor' | 'delFavor'
  notice?: string
}

/** A key that the rider turns on and off, with the number of riders who did. */
export function useOperation(
  mark: 'like' | 'favor',
  steps: { add: Step; remove: Step },
  item: () => Item & { on?: boolean; count?: number },
  /** Tells the rider of the change in place of the notice. */
  confirm?: () => void,
) {
  const state = useMark(mark, () => {
    const { articleId, articleType, on = false, count } = item()
    return { kind: articleType, id: articleId, state: { on, count } }
  })

  const run = ({ call, event, notice }: Step, difference: number) => {
    const { articleId, articleType } = item()
    if (!articleId || !articleType)
      return console.log('articleId articleType 信息有误', articleId, articleType)
    void changeMark(mark, articleType, articleId, async () => {
      const answer = await call({ type: articleType, linkId: articleId })
      if (answer.code !== 200) return answer
      const before = state.value.count
      const count = before === undefined ? undefined : Math.max(0, before + difference)
      emit(event, { articleId, articleType, count } satisfies CountChange)
      if (confirm) confirm()
      else if (notice) showToast(notice, { duration: 500 })
      return answer
    })
  }
  const add = () => run(steps.add, 1)
  const remove = () => run(steps.remove, -1)

  return {
    isOn: computed(() => state.value.on),
    /** Where nobody has counted, 1 for the rider himself. */
    count: computed(() => state.value.count ?? Number(state.value.on)),
    toggle: () => (state.value.on ? remove() : add()),
    add,
    remove,
  }
}
