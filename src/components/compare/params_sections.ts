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

/** Parameters, then equipment, in sections of one class. Rows without any value are left out. */
export function paramsSections(table: ParamsTable) {
  const rows = [...parameterRows(table), ...equipmentRows(table)]
  return { sections: sectionsOf(rows), classes: classesOf(rows) }
}

function parameterRows({ motorParamsKey, motorParamsList = [] }: ParamsTable) {
  return Object.entries(motorParamsKey ?? {}).map(([key, param]): ClassedRow => {
    const valueList = motorParamsList.map(({ motorParams }) => motorParams?.[key] || '-')
    return {
      key,
      name: param.name,
      valueList,
      notRepeat: differ(valueList),
      classKey: `paramsClass_${param.params_class}`,
      className: param.params_class_name,
    }
  })
}

function equipmentRows({ motorConfigureKey, motorParamsList = [] }: ParamsTable) {
  return Object.entries(motorConfigureKey ?? {}).map(([key, item]): ClassedRow => {
    const valueList = motorParamsList.map(({ motorConfigures }) => motorConfigures?.[key])
    return {
      key: `configure ${key}`,
      name: item.configureName,
      valueList,
      notRepeat: differ(valueList),
      isConfigure: true,
      classKey: `configureClass_${item.configureClass}`,
      className: item.configureClassName,
    }
  })
}

const isMissing = (value: Value) => !value || value === '-'
const isEmpty = ({ valueList }: ClassedRow) => valueList.every(isMissing)

/** Whether versions have different values; missing ones don't count. */
function differ(values: Value[]) {
  const stated = values.filter((value) => !isMissing(value))
  return new Set(stated.map(comparable)).size > 1
}
function comparable(value: Value) {
  if (typeof value !== 'object' || !value) return value?.trim()
  return JSON.stringify([value.isNormal, String(value.price || ''), value.value || ''])
}

/** Neighbouring rows of one class make a section. */
function sectionsOf(rows: ClassedRow[]) {
  const sections: ParamsSection[] = []
  for (const row of rows.filter((one) => !isEmpty(one))) {
    const { classKey, className } = row
    const last = sections.at(-1)
    if (last?.classKey === classKey) {
      last.rows.push(row)
      continue
    }
    // The bar above the table names the first class.
    const isNamedAbove = !last && classKey === 'paramsClass_1'
    sections.push({
      key: `${classKey} ${sections.length}`,
      classKey,
      className,
      title: isNamedAbove ? undefined : className,
      rows: [row],
    })
  }
  return sections
}

/** The rider can jump to an empty class of parameters, but not to an empty one of equipment. */
function classesOf(rows: ClassedRow[]) {
  const classes = new Map<string, ParamsClass>()
  for (const row of rows) {
    if (row.isConfigure && isEmpty(row)) continue
    const { classKey, className, notRepeat } = row
    const known = classes.get(classKey)
    if (known) known.notRepeat ||= notRepeat
    else classes.set(classKey, { key: classKey, className, notRepeat })
  }
  return [...classes.values()]
}
