/*
 * Checks the grouping of rows by initial for an alphabetical list.
 */
import { expect, test } from 'vitest'
import { groupByLetter } from '@/common/texts/letters'

// The empty text has no first character and goes under '#', ahead of the letters. Lower and upper
// case stay apart, with b before B.
test('rows keep their order under letters that follow the alphabet', () => {
  const rows = ['C1', 'b1', 'A1', 'B1', 'C2', '', 'b2'].map((text) => ({ aleph: text[0], text }))
  const groups = groupByLetter(rows).map(({ letter, rows: of }) => [letter, of.map((r) => r.text)])
  expect(groups).toEqual([
    ['#', ['']],
    ['A', ['A1']],
    ['b', ['b1', 'b2']],
    ['B', ['B1']],
    ['C', ['C1', 'C2']],
  ])
})
