import { CallFailure } from '@/api/client'
import { isUnanswered } from '@/api/refusal'
import { on } from '@/runtime'
import type { Answer, Tries } from '@/types/envelope'
import { known } from './answer'

interface SendOptions<Form, Sent, There> {
  send: (form: Form) => Promise<Answer<Sent>>
  /** Reads the place on the server where something sent would show, such as the newest of a list. */
  look: () => Promise<Answer<There>>
  /** Finds what this form has left there since `before`; it need only be told from the rider's others. */
  find: (now: There, before: There, form: Form) => Sent | undefined | Promise<Sent | undefined>
  /** Gives what has arrived the form's present state; 404 where that is gone. Without this, it is sent as something new. */
  change?: (sent: Sent, form: Form) => Promise<Answer<Sent>>
  /** Shows what has arrived though its answer was lost: any text of the form, also more than once. */
  found?: (sent: Sent, form: Form) => void
  /** Names the place for what nobody means to send twice: an equal form goes there once, also from another page. */
  list?: string
}

interface Sending {
  text: string
  tries: Tries<any>
  answer: Promise<Answer<any>>
  isUnderWay: boolean
}
/** Forms that are on their way to a named list or have no answer, of all pages, by the list and their content. */
const unfinished = new Map<string, Sending>()
on('logout', () => unfinished.clear())

/** Filled in anew, the same form has another draft. */
const contentOf = (text: string) =>
  JSON.stringify(JSON.parse(text), (key, value) => (key === 'draftId' ? undefined : value))

/**
 * Sends something new, and not once more when only its answer was lost.
 *
 * A form without an answer stays in `tries`: nobody knows whether the server has it. What is sent next
 * from here is the same thing, perhaps changed since. So the place is read first, and what has come there
 * is changed to the newest form. What is still on its way is waited for, and then treated alike.
 *
 * `prepare()` reads the place while the rider still writes.
 */
export function sendOnce<Form, Sent, There>(options: SendOptions<Form, Sent, There>) {
  const { send, look, find, change, found, list } = options
  let prepared: Promise<Answer<There> | undefined> | undefined
  let last: Sending | undefined
  const ownTries: Tries<There> = { unanswered: [] }

  async function lookNow(tries: Tries<There>) {
    const early = tries.unanswered.length ? undefined : await prepared
    prepared = undefined
    return early?.code === 200 ? early : look()
  }

  async function findArrived(now: There, text: string, { unanswered, before }: Tries<There>) {
    let arrived: Sent | undefined
    for (const one of new Set(unanswered)) {
      const sent = await find(now, before!, JSON.parse(one))
      if (sent === undefined) continue
      found?.(sent, JSON.parse(one))
      // What can't be changed stays there beside the new text.
      if (change || one === text) arrived = sent
    }
    return arrived
  }

  async function sendOrChange(text: string, tries: Tries<There>): Promise<Answer<Sent>> {
    async function tryWith(call: (form: Form) => Promise<Answer<Sent>>) {
      tries.unanswered.push(text)
      tries.save?.()
      const answer = await call(JSON.parse(text))
      const isRefused = !isUnanswered(answer) && answer.code !== 200
      if (isRefused) {
        tries.unanswered.pop()
        tries.save?.()
      }
      return answer
    }

    const there = await lookNow(tries)
    if (there.code !== 200) return there as Answer<never>
    if (!tries.unanswered.length) tries.before = there.data
    const arrived = await findArrived(there.data, text, tries)
    if (arrived !== undefined) {
      // Of several texts without an answer the server may have any.
      const isThisText = tries.unanswered.every((one) => one === text)
      if (!change || isThisText) return known(arrived)
      const answer = await tryWith((form) => change(arrived, form))
      if (answer.code !== 404) return answer
    }
    return tryWith(send)
  }

  async function sendAfter(former: Sending | undefined, text: string, tries: Tries<There>) {
    const answer = await former?.answer.catch(() => undefined)
    if (answer?.code === 200 && contentOf(former!.text) === contentOf(text)) return answer
    if (former && !tries.unanswered.length) {
      tries.unanswered = [...former.tries.unanswered]
      tries.before = former.tries.before
    }
    return sendOrChange(text, tries)
  }

  /** What has to end before a form is sent, since that may be the same thing. */
  function formerOf(text: string, key: string) {
    if (last?.isUnderWay) return last
    // Nobody means to send the same to a named list twice, even if it has arrived.
    if (list && last?.text === text) return last
    return unfinished.get(key)
  }

  /** `tries` are those stored with the form, where it outlives the page. */
  async function sendForm(form: Form, tries = ownTries): Promise<Answer<Sent>> {
    const text = JSON.stringify(form)
    const key = list ? list + contentOf(text) : ''
    const answer = sendAfter(formerOf(text, key), text, tries)
    const sending = { text, tries, answer, isUnderWay: true }
    last = sending
    if (list) unfinished.set(key, sending)
    try {
      const { code } = await answer
      if (code === 200) {
        // A newer form that waits for this one looks for it by `tries`, to change it.
        const isNewest = last === sending
        if (isNewest) tries.unanswered = []
        // The place may have been read before this one arrived.
        prepared = undefined
      }
      return answer
    } finally {
      sending.isUnderWay = false
      // With this one, its earlier texts are finished too.
      if (!tries.unanswered.length)
        for (const [key, one] of unfinished) if (one.tries === tries) unfinished.delete(key)
    }
  }
  const prepare = () => void (prepared = look().catch(() => undefined))
  return Object.assign(sendForm, { prepare })
}

/** Finds the row that fits among those that have come to a list since `before`. */
export async function findAdded<Row>(
  now: readonly Row[],
  before: readonly Row[],
  idOf: (row: Row) => unknown,
  fits: (row: Row) => boolean | Promise<boolean>,
) {
  const ids = new Set(before.map(idOf))
  for (const row of now) if (!ids.has(idOf(row)) && (await fits(row))) return row
}

/** The record that a call reads, nothing where it is gone. What can't be read could be the lost one. */
export async function readStored<T>(call: Promise<Answer<T>>) {
  const { code, data } = await call
  if (code !== 200 && code !== 404) throw new CallFailure(`code:${code}`)
  return code === 200 ? data : undefined
}
