import type { Answer } from '@/types/envelope'
import { known } from './answer'

interface Manner<Form, Sent> {
  send: (form: Form) => Promise<Answer<Sent>>
  /** Looks for what an unanswered call may have left on the server. */
  find: (form: Form) => Promise<Answer<Sent | undefined>>
  /** Changes the first one to what the rider has written since. Without this, that is sent as another. */
  change?: (sent: Sent, form: Form) => Promise<Answer<Sent>>
}

/** Sends something new, and not again when only its answer was lost and the rider tries once more. */
export function sendOnce<Form, Sent>({ send, find, change }: Manner<Form, Sent>) {
  interface Try {
    form: Form
    text: string
    answer: Promise<Answer<Sent>>
  }
  /** The newest try of which nobody knows yet what became of it. */
  let unanswered: Try | undefined

  /** What a try has left on the server: nothing where it was refused. */
  async function leftBy({ form, answer }: Try): Promise<Answer<Sent | undefined>> {
    const lateAnswer = await answer.catch(() => undefined)
    // Without a code it isn't the server's.
    if (!lateAnswer?.code) return find(form)
    return lateAnswer.code === 200 ? lateAnswer : known(undefined)
  }

  return async function publish(form: Form): Promise<Answer<Sent>> {
    const text = JSON.stringify(form)
    const before = unanswered
    if (before) {
      const left = await leftBy(before)
      if (left.code !== 200) return left as Answer<Sent>
      const isSame = text === before.text
      if (left.data !== undefined && (isSame || change)) {
        const answer = isSame ? (left as Answer<Sent>) : await change!(left.data, form)
        if (answer.code === 200) unanswered = undefined
        return answer
      }
    }

    const now: Try = { form: JSON.parse(text), text, answer: send(form) }
    unanswered = now
    const answer = await now.answer
    if (answer.code && unanswered === now) unanswered = undefined
    return answer
  }
}
