export interface CompareRow<Value = string> {
  key: string
  name: string
  /** One for each column, in their order. */
  valueList: Value[]
  /** The columns don't agree. */
  notRepeat: boolean
}

export interface CompareSection<Row = CompareRow> {
  key: string
  /** Stands above its rows. */
  title?: string
  rows: Row[]
}

/**
 * Rows that compare goods. A value that only some have is a difference; empty rows are left out.
 */
export function textRows(
  names: Record<string, string>,
  columns: Record<string, string | number | null | undefined>[],
): CompareRow[] {
  return Object.entries(names)
    .map(([key, name]) => {
      const valueList = columns.map((values) => String(values[key] || '-'))
      return { key, name, valueList, notRepeat: new Set(valueList).size > 1 }
    })
    .filter(({ valueList }) => valueList.some((value) => value !== '-'))
}
