import { $api } from '@/api/api'
import { known } from '@/common/answer'
import { findAdded, readStored, sendOnce } from '@/common/send_once'
import type { Answer, Id, Tries } from '@/types/envelope'
import type { SecondForm, SecondKey } from '@/types/second'

/** The seller's newest listings: those under review, and those whose review is over. */
async function newestListings(): Promise<Answer<Id[]>> {
  const ask = (status: number) => $api.getMySecondList({ page: 1, size: 20, status })
  const answers = await Promise.all([1, 2, 3].map(ask))
  const refusal = answers.find(({ code }) => code !== 200)
  return refusal
    ? { ...refusal, data: [] }
    : known(answers.flatMap(({ data }) => data.releaseList.map(({ id }) => id)))
}

/** Sends a new listing once, or the changes to one that has a number. */
export function usePublishListing() {
  const sendNew = sendOnce<SecondForm, SecondKey, Id[]>({
    list: 'listings',
    send: $api.pushSecond,
    look: newestListings,
    async find(now, before, form) {
      const found = await findAdded(now, before, String, async (id) => {
        const stored = await readStored($api.setSecondDetailFromEdit({ secondId: id }))
        return (
          stored !== undefined &&
          (['title', 'context', 'imageList'] as const).every(
            (field) => String(stored[field] ?? '') === String(form[field] ?? ''),
          ) &&
          // Typed as 018800, stored as 18800.
          (['price', 'mileage'] as const).every(
            (field) => Number(stored[field] ?? 0) === Number(form[field] ?? 0),
          )
        )
      })
      return found === undefined ? undefined : { secondId: found }
    },
    change: ({ secondId }, form) => $api.pushSecond({ ...form, secondId }),
  })
  return (form: SecondForm, tries?: Tries<Id[]>) =>
    form.secondId ? $api.pushSecond(form) : sendNew(form, tries)
}
