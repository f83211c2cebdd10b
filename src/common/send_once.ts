import type { Answer } from '@/types/envelope'
import { known } from './answer'

interface SendOptions<Form, Sent> {
  send: (form: Form) => Promise<Answer<Sent>>
  /** Looks for what an unanswered call may have left on the server. */
  find: (form: Form) => Promise<Answer<Sent | undefined>>
  /** Gives what was sent the form's newer text. Without this, that text is sent as something new. */
  change?: (sent: Sent, form: Form) => Promise<Answer<Sent>>
}

/** Sends something new, and not again when only its answer was lost and the rider tries once more. */
export function sendOnce<Form, Sent>({ send, find, change }: SendOptions<Form, Sent>) {
  interface Try {
    form: Form
    text: string
    answer: Promise<Answer<Sent>>
  }
  /** The newest try of which nobody knows yet what became of it. */
  let unanswered: Try | undefined

  /** What a try has left on the server: nothing where it was refused. */
  async function resultOf({ form, answer }: Try): Promise<Answer<Sent | undefined>> {
    const lateAnswer = await answer.catch(() => undefined)
    // The client's own code 0 doesn't tell what the server has done.
    if (!lateAnswer?.code) return find(form)
    return lateAnswer.code === 200 ? lateAnswer : known(undefined)
  }

  return async function publish(form: Form): Promise<Answer<Sent>> {
    const text = JSON.stringify(form)
    const before = unanswered
    if (before) {
      const found = await resultOf(before)
      if (found.code !== 200) return found as Answer<Sent>
      const isSame = text === before.text
      if (found.data !== undefined && (isSame || change)) {
        const answer = isSame ? (found as Answer<Sent>) : await change!(found.data, form)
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
