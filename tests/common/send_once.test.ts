import { expect, test } from 'vitest'
import { findAdded, sendOnce } from '@/common/send_once'
import type { Tries } from '@/types/envelope'

const ok = <T>(data: T) => ({ code: 200, message: '', data })

/**
 * A list on a server, `here` before the first try. Each call comes through, or is lost on the way
 * there or back.
 */
function server(lines: string[], { here = [] as string[], changes = true, list = '' } = {}) {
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
      list,
      send: async (text) => through(() => stored.push({ id: stored.length, text }) - 1),
      look: async () => ok([...stored]),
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
  const tries: Tries<typeof stored> = { unanswered: [] }
  return {
    tries,
    /** A form opened anew, which knows nothing of the one before. */
    sendAnew: (text: string) => newSender()(text).catch(() => undefined),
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

test('a form with a place of its own is sent once, however often the rider finds it as it was', async () => {
  const garage = server([], { list: 'garage' })
  for (const text of ['a', 'a', 'b']) await garage.send(text)
  expect(garage.texts()).toEqual(['a', 'b'])
})

test('a lost form that is filled in anew is the same one, though it has another draft', async () => {
  const stored: { name: string; draftId: number }[] = []
  const send = () =>
    sendOnce<(typeof stored)[0], number, typeof stored>({
      list: 'reviews',
      async send(form) {
        stored.push(form)
        throw new Error('lost')
      },
      look: async () => ok([...stored]),
      find: (now, before, { name }) => {
        const found = now.findIndex((row) => !before.includes(row) && row.name === name)
        return found < 0 ? undefined : found
      },
      async change(at, form) {
        stored[at] = form
        return ok(at)
      },
    })
  await send()({ name: 'a', draftId: 1 }).catch(() => {})
  expect(await send()({ name: 'a', draftId: 2 })).toEqual(ok(0))
  // The server ends the draft under which it came last.
  expect(stored).toEqual([{ name: 'a', draftId: 2 }])
})

test('a lost form is found though an equal one was lost and changed before', async () => {
  const garage = server(['answer lost', 'good', 'answer lost'], { list: 'garage' })
  for (const text of ['a', 'b']) await garage.send(text)
  for (const text of ['a', 'a']) await garage.sendAnew(text)
  expect(garage.texts()).toEqual(['b', 'a'])
})

test('a form that is begun anew leaves alone what an earlier text has left', async () => {
  const place = server(['answer lost', 'answer lost'])
  await place.send('a')
  await place.send('b')
  // Another editor has published the draft.
  place.tries.unanswered = []
  await place.send('c')
  expect(place.texts()).toEqual(['b', 'c'])
})

test('two that are sent at once are one, also with a text changed meanwhile', async () => {
  const place = server([])
  const answers = await Promise.all([place.send('a'), place.send('a')])
  expect(answers.map((answer) => answer?.data)).toEqual([0, 0])
  await Promise.all([place.send('b'), place.send('c')])
  expect(place.texts()).toEqual(['a', 'c'])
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
  ['garage', 'garage', 'comes', 1],
  ['garage', 'garage', 'is lost', 1],
  ['garage', 'garage', 'was lost', 1],
  ['garage', 'addresses', 'was lost', 2],
  ['garage', 'addresses', 'comes', 2],
  [undefined, undefined, 'comes', 2],
])(
  'a form sent to %s and left on its way, then an equal one to %s: the answer %s',
  async (...row) => {
    const [first, second, end, count] = row
    const stored: number[] = []
    let release = () => {}
    const answered = new Promise<void>((resolve) => (release = resolve))
    const sendTo = (list?: string) =>
      sendOnce<string, number, number[]>({
        list,
        async send() {
          const id = stored.push(stored.length)
          if (id > 1) return ok(id)
          await answered
          if (end !== 'comes') throw new Error('lost')
          return ok(id)
        },
        look: async () => ok([...stored]),
        find: (now, before) => now.find((id) => !before.includes(id)),
      })
    const left = sendTo(first)('a').catch(() => undefined)
    await new Promise((resolve) => setTimeout(resolve))
    if (end === 'was lost') {
      release()
      await left
    }
    const again = sendTo(second)('a')
    release()
    await left
    expect((await again).code).toBe(200)
    expect(stored).toHaveLength(count)
  },
)
