/*
 * Checks what remains of a text once its sent part is taken off. A sent 好 doesn't count in 好像不行,
 * where the word simply goes on.
 */
import { expect, test } from 'vitest'
import { typedSince } from '@/common/typed_since'

test.each([
  ['到哪了', '到哪了', ''],
  ['到哪了？我到了', '到哪了', '？我到了'],
  ['到哪了\n我到了', '到哪了', '\n我到了'],
  ['夜骑好的。明天见', '夜骑好的。', '明天见'],
  ['好👍走吧', '好👍', '走吧'],
  ['好像不行', '好', undefined],
  ['去哪', '到哪了', undefined],
  ['新的', '', '新的'],
])('of %j, after %j was sent, %j was typed since', (text, sent, since) => {
  expect(typedSince(text, sent)).toBe(since)
})
