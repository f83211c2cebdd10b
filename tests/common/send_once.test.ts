import { expect, test } from 'vitest'
import { CallFailure } from '@/api/client'
import { findAdded, forget, newTries, readStored, sendOnce } from '@/common/asking/send_once'
import type { Tries } from '@/types/envelope'

const ok = <T>(data: T) => ({ code: 200, message: '', data })

/**
 * A list on a server, `here` before the first try. Each call comes through, or is lost on the way
 * there or back.
 */
function server(
  lines: string[],
  { here = [] as string[], changes = true, looks = [] as (number | CallFailure)[] } = {},
) {
  const stored = here.map((text, id) => ({ id, text }))
  function through<T>(work: () => T) {
    const line = lines.shift() ?? 'good'
    if (line === 'refused') return { code: 500, message: '', data: undefined as any }
    const answer = line === 'call lost' ? undefined : work()
    if (line !== 'good') throw new Error('lost')
    return ok(answer as T)
  }
  const newSender = () =>
    sendOnce<string, number, typeof stored>({
      send: async (text) => through(() => stored.push({ id: stored.length, text }) - 1),
      async look() {
        const code = looks.shift() ?? 200
        if (code instanceof CallFailure) throw code
        return { ...ok([...stored]), code }
      },
      async find(now, before, text) {
        const found = await findAdded(
          now,
          before,
          ({ id }) => id,
          // Like most lists, this one tells only a part of what was sent.
          (row) => row.text[0] === text[0],
        )
        return found?.id
      },
      ...(changes && {
        change: async (id: number, text: string) =>
          through(() => {
            stored[id]!.text = text
            return id
          }),
      }),
    })
  let publish = newSender()
  const tries: Tries<typeof stored> = newTries()
  return {
    tries,
    texts: () => stored.map(({ text }) => text),
    send: (text: string) => publish(text, tries).catch(() => undefined),
    /** Only what a draft keeps is left. */
    restart() {
      publish = newSender()
      Object.assign(tries, JSON.parse(JSON.stringify(tries)))
    },
  }
}

test.each([
  // An answer is lost, and the rider tries again.
  [['answer lost'], ['a', 'a'], {}, ['a']],
  [['call lost'], ['a', 'a'], {}, ['a']],
  [['call lost', 'answer lost'], ['a', 'a', 'a'], {}, ['a']],
  [['refused'], ['a', 'a'], {}, ['a']],
  // He changes it before he does.
  [['answer lost'], ['a', 'b'], {}, ['b']],
  [['answer lost', 'answer lost'], ['a', 'b', 'b'], {}, ['b']],
  [['answer lost', 'answer lost'], ['a', 'b', 'a'], {}, ['a']],
  [['answer lost', 'call lost'], ['a', 'b', 'a'], {}, ['a']],
  [['call lost', 'answer lost'], ['a', 'b', 'b'], {}, ['b']],
  [['answer lost'], ['a', 'b'], { changes: false }, ['a', 'b']],
  [['answer lost', 'call lost'], ['a', 'b', 'b'], { changes: false }, ['a', 'b']],
  [['answer lost', 'answer lost'], ['a', 'b', 'a'], { changes: false }, ['a', 'b']],
  [['answer lost', 'refused'], ['a', 'b', 'a'], {}, ['a']],
  // He means the same once more.
  [[], ['a', 'a'], {}, ['a', 'a']],
  [['good', 'call lost'], ['a', 'a', 'a'], {}, ['a', 'a']],
  [['answer lost'], ['a', 'a', 'a'], {}, ['a', 'a']],
  [['call lost'], ['a', 'a'], { here: ['a'] }, ['a', 'a']],
])('on a line %j the texts %j (%j) leave %j', async (lines, texts, options, left) => {
  const place = server(lines, options)
  for (const text of texts) await place.send(text)
  expect(place.texts()).toEqual(left)
})

test.each([
  [['answer lost'], ['a', 'a'], ['a']],
  [['answer lost'], ['a', 'b'], ['b']],
  [['answer lost', 'answer lost'], ['a', 'b', 'b'], ['b']],
  [['answer lost', 'call lost'], ['a', 'b', 'b'], ['b']],
  // The seller corrects the price of his listing, and the correction doesn't come through.
  [['answer lost', 'call lost'], ['a: 9', 'a: 8', 'a: 8'], ['a: 8']],
  [['refused'], ['a', 'a'], ['a']],
  [[], ['a', 'a'], ['a', 'a']],
])('on a line %j, begun anew after each try, %j leave %j', async (lines, texts, left) => {
  const place = server(lines)
  for (const text of texts) {
    await place.send(text)
    place.restart()
  }
  expect(place.texts()).toEqual(left)
})

test('a form that is begun anew leaves alone what an earlier text has left', async () => {
  const place = server(['answer lost', 'answer lost'])
  await place.send('a')
  await place.send('b')
  // Another editor has published the draft.
  forget(place.tries)
  await place.send('c')
  expect(place.texts()).toEqual(['b', 'c'])
})

test('two that are sent at once are one; another text waits for its turn', async () => {
  const place = server([])
  const answers = await Promise.all([place.send('a'), place.send('a')])
  expect(answers.map((answer) => answer?.data)).toEqual([0, 0])
  await Promise.all([place.send('b'), place.send('c')])
  expect(place.texts()).toEqual(['a', 'b', 'c'])
})

test('what was there while the rider still wrote is not what he sends', async () => {
  let there = ['a']
  const publish = sendOnce<string, true, string[]>({
    async send() {
      throw new Error('lost')
    },
    look: async () => ok(there),
    find: (now, before) => now.length > before.length || undefined,
  })
  publish.prepare()
  await expect(publish('a')).rejects.toThrow()
  there = ['a', 'a']
  expect(await publish('a')).toEqual(ok(true))
})

test.each([
  ['says so', 500],
  ['only fails', new CallFailure('', 500)],
])(
  'a place that refuses to be read and %s holds nothing back, but a lost answer is then told',
  async (_, refusal) => {
    const looks = [refusal, refusal, 200, refusal, refusal]
    const place = server(['answer lost'], { here: ['a'], looks })
    const said = async () => (await place.send('a'))?.message
    // The rider's older text must not be taken for this one, nor this one sent twice in silence.
    expect(await said()).toBe(undefined)
    expect(await said()).toMatch('请先查看')
    expect(place.texts()).toEqual(['a', 'a'])
    // He has looked, and means it.
    expect(await said()).toBe('')
    expect(place.texts()).toEqual(['a', 'a', 'a'])
  },
)

test('a login that has ended meanwhile leaves a lost form in doubt', async () => {
  const place = server(['answer lost'], { looks: [200, 406] })
  for (const text of ['a', 'a', 'a']) await place.send(text)
  expect(place.texts()).toEqual(['a'])
})

test.each([
  ['is not shown yet, as in a review,', async () => ({ ...ok(1), code: 500 })],
  ['a server in repair hides', () => Promise.reject(new CallFailure('', 404))],
])('one that arrived and %s holds nothing back for ever', async (_, read) => {
  const sent: string[] = []
  const publish = sendOnce<string, number, number[]>({
    async send(text) {
      if (sent.push(text) === 1) throw new Error('lost')
      return ok(2)
    },
    look: async () => ok([1]),
    find: () => readStored(read()),
  })
  await expect(publish('a')).rejects.toThrow()
  expect((await publish('a')).message).toMatch('请先查看')
  expect(sent).toEqual(['a'])
  expect(await publish('a')).toEqual(ok(2))
})
