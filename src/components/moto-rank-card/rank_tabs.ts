import { shallowReactive, shallowRef, watch } from 'vue'
import { wait } from '@/common/timing/wait'
import type { HeldList } from '@/components/moto-list/list'

/** ms without another tap before the server is asked, after a change of tab or of choice. */
export interface RankPace {
  tab?: number
  choice?: number
}

interface Start {
  firstTab?: number
  /** The first choice on that tab. */
  firstChoice?: number
}

const until = (isTrue: () => boolean) =>
  new Promise<void>((resolve) => {
    if (isTrue()) resolve()
    else watch(isTrue, () => resolve(), { once: true })
  })

/** The tabs of a ranking, each with a choice of its own. */
export function useRankTabs(
  /** The list of the current tab. */
  list: () => Pick<HeldList, 'reload' | 'retry'> | undefined,
  { firstTab = 0, firstChoice = 0 }: Start,
  pace: RankPace,
) {
  const current = shallowRef(firstTab)
  const choices = shallowReactive<Record<number, number>>({ [firstTab]: firstChoice })
  const choiceOf = (index: number) => choices[index] ?? 0
  /** How often the rider has chosen on each tab. */
  const choiceCounts: Record<number, number> = {}

  /** The tab on which the rider has last stayed. */
  const visitedTab = shallowRef(firstTab)
  watch(current, (index, _, onCleanup) => {
    const timer = setTimeout(() => (visitedTab.value = index), pace.tab)
    onCleanup(() => clearTimeout(timer))
  })

  return {
    current,
    choiceOf,
    choose(choice: number) {
      const index = current.value
      if (choice === choiceOf(index)) return list()?.retry()
      choices[index] = choice
      choiceCounts[index] = (choiceCounts[index] ?? 0) + 1
      void list()?.reload({ clears: true })
    },
    /**
     * Waits for the pause after a tap, before a page is asked for. Answers false when the rider has
     * chosen something else on the tab meanwhile.
     */
    async staysWith(index: number, page: number) {
      const countBefore = choiceCounts[index]
      const isNewChoice = page === 1 && countBefore !== undefined
      if (isNewChoice) await wait(pace.choice ?? 0)
      await until(() => visitedTab.value === index)
      return choiceCounts[index] === countBefore
    },
  }
}
