export interface LetterGroup<Row> {
  letter: string
  rows: Row[]
}

/** Rows by their first letter, in the order of the alphabet; those without one stand under "#". */
export function groupByLetter<Row extends { aleph?: string }>(rows: Row[]): LetterGroup<Row>[] {
  const groups = new Map<string, Row[]>()
  for (const row of rows) {
    const letter = row.aleph || '#'
    if (!groups.has(letter)) groups.set(letter, [])
    groups.get(letter)!.push(row)
  }
  const rank = (letter: string) => letter.toUpperCase().charCodeAt(0)
  return [...groups]
    .map(([letter, members]) => ({ letter, rows: members }))
    .toSorted((a, b) => rank(a.letter) - rank(b.letter))
}
