// Sends something new, such as a post or an order, and not once more when only its answer was lost.
//
// The place on the server where it will show is read first (`look`). Then the form is sent, even if the server
// refuses to show that place; without a line or a login it stays where it is. Where no answer comes the form is
// in doubt: the server may have it. So the next try reads the place again, and looks for what has come there
// since (`find`):
// - nothing: the form is sent again;
// - it is there: that counts as the answer. A text that the rider has changed since goes into it (`change`);
// - it can't be told, since the place was refused before or is now: the rider is told to look for himself, and
//   the next try is a new one.
//
// The same form, sent again before its answer is there, gets that answer; another one waits for its turn.
import { CallFailure } from '@/api/client'
import { isLost, lacksLogin } from '@/api/refusal'
import { store } from '@/store'
import type { Answer, Tries } from '@/types/envelope'
import { known } from './answer'

interface SendOptions<Form, Sent, There> {
  send: (form: Form) => Promise<Answer<Sent>>
  /** Reads the place where it will show, such as the first page of a list. */
  look: () => Promise<Answer<There>>
  /** Finds what was made of this form among what has come there since `before`. */
  find: (now: There, before: There, form: Form) => Sent | undefined | Promise<Sent | undefined>
  /** Changes what is there to the form's present text; 404 where it is gone. Without this, a changed text is something new. */
  change?: (sent: Sent, form: Form) => Promise<Answer<Sent>>
}

/** The tries of a form whose text outlives the page: send it with them. `save` stores both. */
export const newTries = (save?: () => void): Tries<any> => ({ inDoubt: [], save })

/** The next form is something new, whatever became of the last one. */
export function forget(tries: Tries) {
  tries.inDoubt = []
  tries.before = undefined
}

const mayHaveArrived = {
  code: -1,
  message: '上次提交可能已经成功，请先查看；没有的话请再试一次',
}

/** The server refuses to show whether the form in doubt is there. */
class Unreadable extends CallFailure {}

/** Without a line or a login nothing can be sent either. */
const isCutOff = (answer: Answer) => isLost(answer) || lacksLogin(answer)

/** Takes a bare HTTP status, as of a server that fails, for a refusal: the line isn't dead. */
const heard = <T>(call: Promise<Answer<T>>) =>
  call.catch((error): Answer<T> => {
    if (!(error instanceof CallFailure && error.status)) throw error
    // Not the status itself: a 404 of a server in repair doesn't mean that a record is gone.
    return { code: 500, message: '', data: undefined as never }
  })

export function sendOnce<Form, Sent, There>(options: SendOptions<Form, Sent, There>) {
  const { send, look, find, change } = options
  let earlyLook: Promise<Answer<There> | undefined> | undefined
  /** Reads the place while the rider still writes, so that sending takes one call. */
  const prepare = () => void (earlyLook = look().catch(() => undefined))
  let onItsWay: { text: string; answer: Promise<Answer<Sent>> } | undefined
  const ownTries: Tries<There> = newTries()
  let rider: string | undefined

  /** Makes a call with the form, which stays in doubt if that rejects or the app ends meanwhile. */
  async function tryWith(
    call: (form: Form) => Promise<Answer<Sent>>,
    text: string,
    tries: Tries<There>,
  ) {
    // While the place was read another rider may have logged in, under whose name it would go out.
    if (store.isLogin && store.userInfo.openId !== rider) throw new CallFailure('another rider')
    tries.inDoubt.push(text)
    tries.save?.()
    const answer = await call(JSON.parse(text))
    // Not saved: the caller now drops the text that is stored with them.
    if (answer.code === 200) forget(tries)
    else if (!isLost(answer)) {
      tries.inDoubt.pop()
      tries.save?.()
    }
    return answer
  }

  async function sendNew(text: string, tries: Tries<There>) {
    const early = await earlyLook
    earlyLook = undefined
    const there = early?.code === 200 ? early : await heard(look())
    if (isCutOff(there)) return there as Answer<never>
    tries.before = there.code === 200 ? there.data : undefined
    return tryWith(send, text, tries)
  }

  /**
   * What the texts in doubt have left there; the last one's, where several have. All are looked for:
   * `find` shows the rider a comment that has arrived.
   */
  async function findArrived(text: string, now: There, { inDoubt, before }: Tries<There>) {
    let arrived: Sent | undefined
    for (const tried of new Set(inDoubt)) {
      const sent = await find(now, before!, JSON.parse(tried))
      // Where nothing can be changed, another text is no answer to this one.
      if (change || tried === text) arrived = sent ?? arrived
    }
    return arrived
  }

  async function sendAgain(text: string, tries: Tries<There>): Promise<Answer<Sent>> {
    const there = await heard(look())
    if (isCutOff(there)) return there as Answer<never>
    if (there.code !== 200 || tries.before === undefined) throw new Unreadable('place')
    const arrived = await findArrived(text, there.data, tries)
    if (arrived === undefined) return tryWith(send, text, tries)
    const mayDiffer = tries.inDoubt.some((tried) => tried !== text)
    if (change && mayDiffer) {
      const answer = await tryWith((form) => change(arrived, form), text, tries)
      return answer.code === 404 ? tryWith(send, text, tries) : answer
    }
    forget(tries)
    return known(arrived)
  }

  async function sendInTurn(
    former: Promise<unknown> | undefined,
    text: string,
    tries: Tries<There>,
  ) {
    await former?.catch(() => {})
    if (!tries.inDoubt.length) return sendNew(text, tries)
    return sendAgain(text, tries).catch((error) => {
      if (!(error instanceof Unreadable)) throw error
      forget(tries)
      tries.save?.()
      return mayHaveArrived as Answer<never>
    })
  }

  async function sendForm(form: Form, tries = ownTries): Promise<Answer<Sent>> {
    rider = store.userInfo.openId
    const text = JSON.stringify(form)
    if (onItsWay?.text === text) return onItsWay.answer
    const sending = { text, answer: sendInTurn(onItsWay?.answer, text, tries) }
    onItsWay = sending
    try {
      return await sending.answer
    } finally {
      if (onItsWay === sending) onItsWay = undefined
    }
  }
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

/** Reads a record for `find`, nothing where it is gone. Rejects if it can't be read: it may be the one. */
export async function readStored<T>(call: Promise<Answer<T>>) {
  const answer = await heard(call)
  if (answer.code === 200) return answer.data
  if (isCutOff(answer)) throw new CallFailure('no answer')
  if (answer.code !== 404) throw new Unreadable(`code:${answer.code}`)
}
