import { $api } from '@/api/api'
import { sendOnce } from '@/common/send_once'
import type { Answer, Id } from '@/types/envelope'

interface PublishOptions<Form, Key extends string, Stored> {
  /** The kind of content in the list of the rider's own posts. */
  type: string
  /** What the content's id is called. */
  key: Key
  send: (form: Form) => Promise<Answer<Record<Key, Id>>>
  /** Asks for published content as its editor takes it. */
  read: (id: Id) => Promise<Answer<Stored>>
  isSame: (stored: Stored, form: Form) => boolean
}

/** Publishes content once. When an answer was lost, the next try looks for what was published. */
export function publishOnce<Form extends object, Key extends string, Stored>({
  type,
  key,
  send,
  read,
  isSame,
}: PublishOptions<Form, Key, Stored>) {
  type Sent = Record<Key, Id>
  return sendOnce<Form, Sent>({
    send,
    async find(form): Promise<Answer<Sent | undefined>> {
      const newest = await $api.getReleaseList({ page: 1, size: 5, type })
      if (newest.code !== 200) return { ...newest, data: undefined }
      for (const { id } of newest.data.releaseList) {
        const stored = await read(id)
        if (stored.code !== 200) return { ...stored, data: undefined }
        if (isSame(stored.data, form)) return { ...stored, data: { [key]: id } as Sent }
      }
      return { ...newest, data: undefined }
    },
    change: (sent, form) => send({ ...form, ...sent }),
  })
}
