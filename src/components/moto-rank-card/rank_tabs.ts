import { shallowReactive, shallowRef, watch } from 'vue'
import { wait } from '@/common/wait'

/** ms in which more taps may follow, before the server is asked. */
export interface RankPace {
  /** After a tab was opened. */
  stay?: number
  /** After another choice on a tab. */
  choice?: number
}

interface Start {
  tab?: number
  /** What is chosen on the tab that is shown first. */
  choice?: number
}

/** Resolves once `isSo` holds. */
const until = (isSo: () => boolean) =>
  new Promise<void>((resolve) => {
    if (isSo()) return resolve()
    const stop = watch(isSo, () => {
      stop()
      resolve()
    })
  })

/** The tabs of a ranking, each with a choice of its own; `reload` empties the current list. */
export function useRankTabs(reload: () => void, { tab = 0, choice = 0 }: Start, pace: RankPace) {
  const current = shallowRef(tab)
  const choices = shallowReactive<Record<number, number>>({ [tab]: choice })
  const choiceOf = (index: number) => choices[index] ?? 0
  /** How often the rider has chosen on each tab. */
  const changes: Record<number, number> = {}

  /** The tab on which the rider has stayed long enough. */
  const settledTab = shallowRef(tab)
  watch(current, (index, _, onCleanup) => {
    const timer = setTimeout(() => (settledTab.value = index), pace.stay)
    onCleanup(() => clearTimeout(timer))
  })

  return {
    current,
    choiceOf,
    choose(choice: number) {
      const index = current.value
      if (choice === choiceOf(index)) return
      choices[index] = choice
      changes[index] = (changes[index] ?? 0) + 1
      reload()
    },
    /** Waits for more taps before a tab is asked for; false when the rider has chosen again. */
    async isSettled(index: number, page: number) {
      const change = changes[index]
      if (change && page === 1) await wait(pace.choice ?? 0)
      await until(() => settledTab.value === index)
      return change === changes[index]
    },
  }
}
