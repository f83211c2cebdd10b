import { expect, test } from 'vitest'
import { readJson, readList } from '@/common/texts/read_json'

test.each([
  ['{"id":1}', { id: 1 }, []],
  ['[1,2]', [1, 2], [1, 2]],
  ['{"id":', undefined, []],
  ['null', undefined, []],
  ['false', undefined, []],
  ['', undefined, []],
])('a page that is handed %j', (text, record, list) => {
  expect(readJson(text)).toEqual(record)
  expect(readList(text)).toEqual(list)
})
