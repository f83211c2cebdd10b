import { $api } from '@/api/api'
import { mapped } from '@/common/asking/answer'
import { findAdded, readStored, sendOnce } from '@/common/asking/send_once'
import { emit } from '@/runtime'
import type { Answer, Id, Tries } from '@/types/envelope'

interface PublishOptions<Form, Key extends string, Stored> {
  /** The name of the content's id. */
  key: Key
  send: (form: Form) => Promise<Answer<Record<Key, Id>>>
  /** The ids of the rider's newest contents of this kind, such as `newestOwn(type)`. */
  look: () => Promise<Answer<Id[]>>
  /** Asks for published content as its editor takes it. */
  read: (id: Id) => Promise<Answer<Stored>>
  /** Tells the form's content from others of the rider. */
  isSame: (stored: Stored, form: Form) => boolean
}

/** The newest ids in the list of the rider's own posts. */
export const newestOwn = (type: string) => () =>
  mapped($api.getReleaseList({ page: 1, size: 20, type }), ({ releaseList }) =>
    releaseList.map(({ id }) => id),
  )

/** Publishes new content once, also after a lost answer; content with an id is changed. */
export function publishOnce<Form extends object, Key extends string, Stored>({
  key,
  send,
  look,
  read,
  isSame,
}: PublishOptions<Form, Key, Stored>) {
  type Sent = Record<Key, Id>
  const sendNew = sendOnce<Form, Sent, Id[]>({
    send,
    look,
    async find(now, before, form) {
      const found = await findAdded(now, before, String, async (id) => {
        const stored = await readStored(read(id))
        return stored !== undefined && isSame(stored, form)
      })
      return found === undefined ? undefined : ({ [key]: found } as Sent)
    },
    change: (sent, form) => send({ ...form, ...sent }),
  })
  return async (form: Form, tries?: Tries<Id[]>) => {
    const isThere = Boolean((form as Partial<Record<string, unknown>>)[key])
    const answer = await (isThere ? send(form) : sendNew(form, tries))
    if (answer.code === 200) emit('contentPublished', answer.data[key])
    return answer
  }
}
