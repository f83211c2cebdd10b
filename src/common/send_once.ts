import type { Answer } from '@/types/envelope'

interface Manner<Form, Sent> {
  send: (form: Form) => Promise<Answer<Sent>>
  /** Looks for what an unanswered call may have left on the server. */
  find: (form: Form) => Promise<Answer<Sent | undefined>>
  /** Puts what the rider has changed since into the first one; without it that is another one. */
  change?: (sent: Sent, form: Form) => Promise<Answer<Sent>>
}

/** Sends something new, and not again when only its answer was lost and the rider tries once more. */
export function sendOnce<Form, Sent>({ send, find, change }: Manner<Form, Sent>) {
  /** The newest one of which nobody knows yet what became of it. */
  let open: { form: Form; text: string; answer: Promise<Answer<Sent>> } | undefined

  return async function publish(form: Form): Promise<Answer<Sent>> {
    const text = JSON.stringify(form)
    if (open) {
      const first = open
      const answer = await first.answer.catch(() => undefined)
      // Codes come from the server alone: it has told what became of it.
      const found = answer?.code ? answer : await find(first.form)
      if (!answer?.code && found.code !== 200) return found as Answer<Sent>
      const isSame = text === first.text
      if (found.code === 200 && found.data !== undefined && (isSame || change)) {
        const last = isSame ? (found as Answer<Sent>) : await change!(found.data, form)
        if (last.code === 200) open = undefined
        return last
      }
    }
    const answer = send(form)
    const mine = { form: JSON.parse(text), text, answer }
    open = mine
    const { code } = await answer
    if (code && open === mine) open = undefined
    return answer
  }
}
