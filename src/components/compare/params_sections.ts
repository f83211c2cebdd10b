import type { ConfigureItem, ParamsTable } from '@/types/compare'
import type { CompareRow, CompareSection } from './compare_rows'

/** The text of a parameter, or equipment that a version may lack. */
type Value = string | ConfigureItem | null | undefined

export interface ParamsRow extends CompareRow<Value> {
  isConfigure?: boolean
}

export interface ParamsSection extends CompareSection<ParamsRow> {
  classKey: string
  className: string
}

/** A group of rows that the rider can jump to. */
export interface ParamsClass {
  key: string
  className: string
  notRepeat: boolean
}

interface ClassedRow extends ParamsRow {
  classKey: string
  className: string
}

const isMissing = (value: Value) => !value || value === '-'

/** What counts when values are compared. */
const sense = (value: Value) =>
  typeof value === 'object' && value
    ? JSON.stringify([value.isNormal, String(value.price || ''), value.value || ''])
    : value?.trim()

/** What is missing never makes a difference. */
const differ = (values: Value[]) =>
  new Set(values.filter((value) => !isMissing(value)).map(sense)).size > 1

/** Parameters, then equipment, in sections of one class. Rows that nobody has are left out. */
export function paramsSections(table: ParamsTable) {
  const { motorParamsList = [], motorParamsKey, motorConfigureKey } = table
  const rows: ClassedRow[] = [
    ...Object.entries(motorParamsKey ?? {}).map(([key, named]) => {
      const valueList = motorParamsList.map(({ motorParams }) => motorParams?.[key] || '-')
      return {
        key,
        name: named.name,
        valueList,
        notRepeat: differ(valueList),
        classKey: `paramsClass_${named.params_class}`,
        className: named.params_class_name,
      }
    }),
    ...Object.entries(motorConfigureKey ?? {}).map(([key, named]) => {
      const valueList = motorParamsList.map(({ motorConfigures }) => motorConfigures?.[key])
      return {
        key: `configure ${key}`,
        name: named.configureName,
        valueList,
        notRepeat: differ(valueList),
        isConfigure: true,
        classKey: `configureClass_${named.configureClass}`,
        className: named.configureClassName,
      }
    }),
  ]

  const classes = new Map<string, ParamsClass>()
  const sections: ParamsSection[] = []
  for (const row of rows) {
    const { classKey, className, notRepeat, valueList } = row
    const isEmpty = valueList.every(isMissing)
    const known = classes.get(classKey)
    if (known) known.notRepeat ||= notRepeat
    // The rider can jump to a class of parameters though nobody has any, but not to such equipment.
    else if (!isEmpty || !row.isConfigure)
      classes.set(classKey, { key: classKey, className, notRepeat })
    if (isEmpty) continue
    const last = sections.at(-1)
    if (last?.classKey === classKey) last.rows.push(row)
    else
      sections.push({
        key: `${classKey} ${sections.length}`,
        classKey,
        className,
        // The bar above the table names the first class.
        title: !last && classKey === 'paramsClass_1' ? undefined : className,
        rows: [row],
      })
  }
  return { sections, classes: [...classes.values()] }
}
