import { expect, test } from 'vitest'
import { sendOnce } from '@/common/send_once'

const ok = (data: any) => ({ code: 200, message: '', data })

/** A server on which each new text gets an id; `lines` tells what becomes of the answers. */
function server(lines: ('good' | 'answer lost' | 'call lost' | 'refused')[], changes = true) {
  const stored: string[] = []
  const publish = sendOnce<string, number>({
    async send(text) {
      const line = lines.shift()
      if (line === 'refused') return { code: 500, message: '', data: undefined as any }
      if (line !== 'call lost') stored.push(text)
      if (line !== 'good') throw new Error('lost')
      return ok(stored.length - 1)
    },
    find: async (text) => ok(stored.includes(text) ? stored.indexOf(text) : undefined),
    ...(changes && {
      change: async (id: number, text: string) => {
        stored[id] = text
        return ok(id)
      },
    }),
  })
  return { stored, publish: (text: string) => publish(text).catch(() => undefined) }
}

test.each([
  [['answer lost', 'good'], ['a', 'a'], true, ['a']],
  [['call lost', 'good'], ['a', 'a'], true, ['a']],
  [['answer lost', 'good'], ['a', 'b'], true, ['b']],
  [['answer lost', 'good'], ['a', 'b'], false, ['a', 'b']],
  [['refused', 'good'], ['a', 'a'], true, ['a']],
  [['good', 'good'], ['a', 'a'], true, ['a', 'a']],
  [['answer lost', 'good', 'good'], ['a', 'a', 'a'], true, ['a', 'a']],
] as const)(
  '%j: texts %j leave (changes: %s) %j on the server',
  async (lines, texts, changes, left) => {
    const { stored, publish } = server([...lines], changes)
    for (const text of texts) await publish(text)
    expect(stored).toEqual(left)
  },
)

test('two that are sent at once are one', async () => {
  const { stored, publish } = server(['good', 'good'])
  const answers = await Promise.all([publish('a'), publish('a')])
  expect(stored).toEqual(['a'])
  expect(answers.map((answer) => answer?.data)).toEqual([0, 0])
})
