import { shallowReactive, shallowRef, watch } from 'vue'
import { wait } from '@/common/wait'

/** ms */
export interface RankPace {
  /** A tab is asked for once the rider has stayed on it so long. */
  stay?: number
  /** What he chooses on it counts once he has chosen nothing else so long. */
  choice?: number
}

interface Start {
  tab?: number
  /** What is chosen on the tab that is shown first. */
  choice?: number
}

const until = (is: () => boolean) =>
  new Promise<void>((resolve) => {
    if (is()) return resolve()
    const stop = watch(is, () => {
      stop()
      resolve()
    })
  })

/** The tabs of a ranking, each with a choice of its own; `reload` empties the current list. */
export function useRankTabs(reload: () => void, { tab = 0, choice = 0 }: Start, pace: RankPace) {
  const current = shallowRef(tab)
  const choices = shallowReactive<Record<number, number>>({ [tab]: choice })
  const turns: Record<number, number> = {}

  const stayed = shallowRef(tab)
  watch(current, (now, _, onCleanup) => {
    const timer = setTimeout(() => (stayed.value = now), pace.stay)
    onCleanup(() => clearTimeout(timer))
  })

  return {
    current,
    choiceOf: (index: number) => choices[index] ?? 0,
    choose(choice: number) {
      const index = current.value
      if (choice === (choices[index] ?? 0)) return
      choices[index] = choice
      turns[index] = (turns[index] ?? 0) + 1
      reload()
    },
    /** Waits until the rider has made up his mind; false when he chose something else meanwhile. */
    async isSettled(index: number, page: number) {
      const turn = turns[index]
      if (turn && page === 1) await wait(pace.choice ?? 0)
      await until(() => stayed.value === index)
      return turn === turns[index]
    },
  }
}
