import type { Answer } from '@/types/envelope'
import { known } from './answer'

interface Manner<Form, Sent> {
  send: (form: Form) => Promise<Answer<Sent>>
  /** Looks for what an unanswered call may have left on the server. */
  find: (form: Form) => Promise<Answer<Sent | undefined>>
  /** Puts what the rider has changed since into the first one; without it that is another one. */
  change?: (sent: Sent, form: Form) => Promise<Answer<Sent>>
}

/** Sends something new, and not again when only its answer was lost and the rider tries once more. */
export function sendOnce<Form, Sent>({ send, find, change }: Manner<Form, Sent>) {
  interface Try {
    form: Form
    text: string
    answer: Promise<Answer<Sent>>
  }
  /** The newest one of which nobody knows yet what became of it. */
  let open: Try | undefined

  /** What a try has left on the server: nothing where it was refused. */
  async function leftBy({ form, answer }: Try): Promise<Answer<Sent | undefined>> {
    const told = await answer.catch(() => undefined)
    // Codes come from the server alone.
    if (!told?.code) return find(form)
    return told.code === 200 ? told : known(undefined)
  }

  return async function publish(form: Form): Promise<Answer<Sent>> {
    const text = JSON.stringify(form)
    const first = open
    if (first) {
      const left = await leftBy(first)
      if (left.code !== 200) return left as Answer<Sent>
      const isSame = text === first.text
      if (left.data !== undefined && (isSame || change)) {
        const answer = isSame ? (left as Answer<Sent>) : await change!(left.data, form)
        if (answer.code === 200) open = undefined
        return answer
      }
    }

    const sent: Try = { form: JSON.parse(text), text, answer: send(form) }
    open = sent
    const answer = await sent.answer
    if (answer.code && open === sent) open = undefined
    return answer
  }
}
