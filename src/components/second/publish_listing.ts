import { $api } from '@/api/api'
import { known } from '@/common/asking/answer'
import { sameText } from '@/common/texts/same_text'
import { publishOnce } from '@/components/moto-pub/publish_once'
import type { Answer, Id } from '@/types/envelope'
import type { SecondForm } from '@/types/second'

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
export const usePublishListing = () =>
  publishOnce({
    key: 'secondId',
    send: $api.pushSecond,
    look: newestListings,
    read: (secondId) => $api.setSecondDetailFromEdit({ secondId }),
    isSame: (stored, form: SecondForm) =>
      sameText(stored.title, form.title) &&
      sameText(stored.context, form.context) &&
      String(stored.imageList ?? '') === String(form.imageList ?? ''),
  })
