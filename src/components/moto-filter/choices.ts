import { reactive } from 'vue'

export interface ChoiceOption {
  code: number
  name: string
  tip?: string
  icon?: string
  /** Counts under this key, not under that of its section. */
  key?: string
}

export interface ChoiceSection {
  key: string
  title: string
  /** Draws its options large, with icon and tip. */
  tiles?: boolean
  options: ChoiceOption[]
}

/** The rows of a constant table as options. */
export const optionsOf = (table: Record<number, Omit<ChoiceOption, 'code'>>) =>
  Object.entries(table).map(([code, { name, tip, icon }]) => ({
    code: Number(code),
    name,
    tip,
    icon,
  }))

/** The chosen codes under each key, in the order of the taps. */
export function useChoices(keys: string[], start: Record<string, number | undefined> = {}) {
  const chosen = reactive<Record<string, number[]>>({})
  function clear() {
    for (const key of keys) chosen[key] = []
  }
  clear()
  for (const key of keys) {
    const code = start[key]
    if (code !== undefined) chosen[key] = [code]
  }

  return {
    chosen,
    clear,
    toggle(key: string, code: number) {
      const codes = chosen[key]!
      chosen[key] = codes.includes(code) ? codes.filter((one) => one !== code) : [...codes, code]
    },
    /** Several codes in the server's form. */
    joined: (key: string) => chosen[key]!.join(','),
  }
}
