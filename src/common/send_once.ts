import { CallFailure } from '@/api/client'
import { isUnanswered } from '@/api/refusal'
import { on } from '@/runtime'
import type { Answer, Tries } from '@/types/envelope'
import { known } from './answer'

interface SendOptions<Form, Sent, There> {
  send: (form: Form) => Promise<Answer<Sent>>
  /** Reads the place on the server where something sent would show, such as the newest of a list. */
  look: () => Promise<Answer<There>>
  /** Finds what this form has left there since `before`; compares all that the form sends. */
  find: (now: There, before: There, form: Form) => Sent | undefined | Promise<Sent | undefined>
  /** Gives what has arrived the form's newer state. Without this, that is sent as something new. */
  change?: (sent: Sent, form: Form, before: There) => Promise<Answer<Sent>>
  /** Shows what has arrived though its answer was lost; may hear of it more than once. */
  found?: (sent: Sent, form: Form) => void
  /** The place's name: an equal form that a page before this one still has on its way there is this one. */
  list?: string
}

interface UnderWay {
  list?: string
  text: string
  tries: Tries<any>
  answer: Promise<Answer<any>>
}
/** What riders have sent to places with a name, until it is known what has become of it. */
const unsettled = new Set<UnderWay>()
on('logout', () => unsettled.clear())

/** Filled in anew, the same form has another draft. */
const withoutDraft = (text: string) =>
  JSON.stringify(JSON.parse(text), (key, value) => (key === 'draftId' ? undefined : value))

/**
 * Sends something new to one place, and not once more when only its answer was lost. It looks at the
 * place before it sends: what fits the form and stands there only afterwards has come from here.
 * `prepare()` does so while the rider still writes.
 */
export function sendOnce<Form, Sent, There>(options: SendOptions<Form, Sent, There>) {
  const { send, look, find, change, found, list } = options
  let prepared: Promise<Answer<There> | undefined> | undefined
  let tries: Tries<There> = { unanswered: [] }
  /** What has been found on the server; `text` is missing while a change to it is unanswered. */
  let arrived: { sent: Sent; text?: string } | undefined
  let running: UnderWay | undefined
  let done: { sent: Sent; text: string } | undefined

  async function lookNow() {
    const early = tries.unanswered.length ? undefined : await prepared
    prepared = undefined
    return early?.code === 200 ? early : look()
  }
  /** Finds this very form, or an earlier one that can be changed to it. */
  async function findArrived(now: There, wanted: string) {
    const { unanswered, before } = tries
    const same = unanswered.filter((text) => text === wanted)
    const others = unanswered.filter((text) => text !== wanted)
    // What can't be changed stays beside this one: the rider must see it first.
    for (const text of change ? [...same, ...others.toReversed()] : [...others, ...same]) {
      const sent = await find(now, before!, JSON.parse(text))
      if (sent === undefined) continue
      found?.(sent, JSON.parse(text))
      if (change || text === wanted) return { sent, text }
    }
  }

  async function tryWith(text: string, call: () => Promise<Answer<Sent>>) {
    tries.unanswered.push(text)
    tries.save?.()
    const answer = await call()
    if (!isUnanswered(answer)) {
      tries.unanswered.pop()
      tries.save?.()
    }
    return answer
  }
  async function changeArrived(former: { sent: Sent; text?: string }, text: string) {
    arrived = { sent: former.sent }
    const answer = await tryWith(text, () => change!(former.sent, JSON.parse(text), tries.before!))
    const isDeleted = answer.code === 404
    if (isDeleted) arrived = undefined
    else if (!isUnanswered(answer)) arrived = former
    return answer
  }

  async function sendOrChange(text: string): Promise<Answer<Sent>> {
    if (!arrived) {
      const there = await lookNow()
      if (there.code !== 200) return there as Answer<never>
      arrived = await findArrived(there.data, text)
      if (!arrived) {
        if (!tries.unanswered.length) tries.before = there.data
        return tryWith(text, () => send(JSON.parse(text)))
      }
    }
    return arrived.text === text ? known(arrived.sent) : changeArrived(arrived, text)
  }

  /** Waits for the form that is still on its way: the same one once more is no second one. */
  async function sendAfter(earlier: UnderWay | undefined, text: string) {
    const earlierAnswer = await earlier?.answer.catch(() => undefined)
    // It went well while the rider was on another page, and he finds his form as it was.
    if (list && done?.text === text) return known(done.sent)
    // Filled in anew: what the form before has left open, this one has.
    if (earlier && !tries.unanswered.length) {
      tries.unanswered = [...earlier.tries.unanswered]
      tries.before = earlier.tries.before
    }
    // The form holds something else now, whose tries are its own.
    if (!tries.unanswered.length) arrived = undefined
    if (earlierAnswer?.code === 200 && (change || earlier!.text === text))
      arrived = { sent: earlierAnswer.data, text: earlier!.text }
    const answer = await sendOrChange(text)
    if (answer.code === 200) {
      tries.unanswered = []
      arrived = undefined
      done = { sent: answer.data, text }
      // The place may have been read before this one arrived.
      prepared = undefined
    }
    return answer
  }

  async function sendForm(form: Form, kept = tries): Promise<Answer<Sent>> {
    const text = JSON.stringify(form)
    const isThis = (one: UnderWay) =>
      list && one.list === list && withoutDraft(one.text) === withoutDraft(text)
    const earlier = running ?? [...unsettled].find(isThis)
    tries = kept
    const now = { list, text, tries, answer: sendAfter(earlier, text) }
    running = now
    unsettled.add(now)
    try {
      return await now.answer
    } finally {
      if (running === now) running = undefined
      if (!list) unsettled.delete(now)
      // The equal forms before it were this one.
      else if (!now.tries.unanswered.length)
        for (const one of unsettled)
          if (isThis(one) || one.tries === now.tries) unsettled.delete(one)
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
