// Sends something new, and not once more when only its answer was lost. What becomes of a form:
//
//   new        The place where it will stand is read first, so that it can be found there; then it is sent.
//   on its way The same form waits for the same answer, another one for its turn.
//   in doubt   No answer came, so the server may have it. The next try reads the place again: what has come
//              there since is changed to the form's present text; where nothing has, the form is sent.
//              If the place can't be read, the rider is told to look, and the form counts as new.
//   arrived    Nothing is open: the next form is a new one.
import { CallFailure } from '@/api/client'
import { isLost } from '@/api/refusal'
import type { Answer, Tries } from '@/types/envelope'
import { known } from './answer'

interface SendOptions<Form, Sent, There> {
  send: (form: Form) => Promise<Answer<Sent>>
  /** Reads the place on the server where something sent would show, such as the newest of a list. */
  look: () => Promise<Answer<There>>
  /** Finds what this form has left there since `before`; it need only be told from the rider's others. */
  find: (now: There, before: There, form: Form) => Sent | undefined | Promise<Sent | undefined>
  /** Gives what has arrived the form's present text; 404 where that is gone. Without it, changed text is something new. */
  change?: (sent: Sent, form: Form) => Promise<Answer<Sent>>
  /** Shows what has arrived though its answer was lost. */
  found?: (sent: Sent, form: Form) => void
}

/** Keeps a form's tries with its text, where that outlives the page; `save` stores both. */
export const newTries = (save?: () => void): Tries<any> => ({ inDoubt: [], save })

/** The form is a new one: what is open concerns another. */
export function forget(tries: Tries) {
  tries.inDoubt = []
  tries.before = undefined
}

const tellToLook = {
  code: -1,
  message: '上次提交可能已经成功，请先查看；没有的话请再试一次',
}

export function sendOnce<Form, Sent, There>(options: SendOptions<Form, Sent, There>) {
  const { send, look, find, change, found } = options
  let prepared: Promise<Answer<There> | undefined> | undefined
  let onItsWay: { text: string; answer: Promise<Answer<Sent>> } | undefined
  const ownTries: Tries<There> = newTries()

  async function tryWith(
    call: (form: Form) => Promise<Answer<Sent>>,
    text: string,
    tries: Tries<There>,
  ) {
    tries.inDoubt.push(text)
    tries.save?.()
    const answer = await call(JSON.parse(text))
    if (answer.code === 200) forget(tries)
    else if (!isLost(answer)) tries.inDoubt.pop()
    tries.save?.()
    return answer
  }

  async function sendNew(text: string, tries: Tries<There>) {
    const early = await prepared
    prepared = undefined
    const there = early?.code === 200 ? early : await look()
    // Without a line nothing is sent, so nothing is in doubt.
    if (isLost(there)) return there
    tries.before = there.code === 200 ? there.data : undefined
    return tryWith(send, text, tries)
  }

  async function sendAgain(text: string, tries: Tries<There>): Promise<Answer<Sent>> {
    const there = await look()
    if (isLost(there)) return there
    if (there.code !== 200 || tries.before === undefined) {
      forget(tries)
      tries.save?.()
      return tellToLook as Answer<never>
    }
    let arrived: Sent | undefined
    for (const one of new Set(tries.inDoubt)) {
      const sent = await find(there.data, tries.before, JSON.parse(one))
      if (sent === undefined) continue
      found?.(sent, JSON.parse(one))
      // What can't be changed stays there beside the new text.
      if (change || one === text) arrived = sent
    }
    if (arrived === undefined) return tryWith(send, text, tries)
    // Of several texts in doubt the server may have any.
    if (!change || tries.inDoubt.every((one) => one === text)) {
      forget(tries)
      tries.save?.()
      return known(arrived)
    }
    const answer = await tryWith((form) => change(arrived, form), text, tries)
    return answer.code === 404 ? tryWith(send, text, tries) : answer
  }

  async function sendAfter(
    former: Promise<unknown> | undefined,
    text: string,
    tries: Tries<There>,
  ) {
    await former?.catch(() => {})
    return tries.inDoubt.length ? sendAgain(text, tries) : sendNew(text, tries)
  }

  async function sendForm(form: Form, tries = ownTries): Promise<Answer<Sent>> {
    const text = JSON.stringify(form)
    if (onItsWay?.text === text) return onItsWay.answer
    const sending = { text, answer: sendAfter(onItsWay?.answer, text, tries) }
    onItsWay = sending
    try {
      return await sending.answer
    } finally {
      if (onItsWay === sending) onItsWay = undefined
    }
  }
  /** Reads the place while the rider still writes, so that sending takes one call. */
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
