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
