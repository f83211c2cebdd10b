/** A list in parts of so many entries; the last one may be shorter. */
export const inGroups = <Entry>(list: readonly Entry[], size: number) =>
  Array.from({ length: Math.ceil(list.length / size) }, (_, i) =>
    list.slice(i * size, (i + 1) * size),
  )
