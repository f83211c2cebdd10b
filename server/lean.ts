const isEmpty = (value: unknown) => value === null || (Array.isArray(value) && !value.length)

/** The same data as servers send it that leave out all that is empty. */
function withoutEmpty(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(withoutEmpty)
  if (typeof value !== 'object' || !value) return value
  const filled = Object.entries(value).filter(([, field]) => !isEmpty(field))
  return Object.fromEntries(filled.map(([name, field]) => [name, withoutEmpty(field)]))
}

export const lean = (data: unknown) => (isEmpty(data) ? null : withoutEmpty(data))
