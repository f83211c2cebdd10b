import { $api } from '@/api/api'
import { known, mapped } from '@/common/answer'
import { findInPages } from '@/common/find_in_pages'
import { sendOnce } from '@/common/send_once'
import type { Answer, PageQuery } from '@/types/envelope'
import type { SecondForm, SecondKey } from '@/types/second'

/** Under review, which may be over, or have failed. */
const states = [2, 1, 3]

const askListings = (status: number) => (page: PageQuery) =>
  mapped($api.getMySecondList({ ...page, status }), (list) => ({
    dataList: list?.releaseList ?? [],
  }))

/** Looks for the seller's listing that has the pictures of this form. */
async function findListing(form: SecondForm): Promise<Answer<SecondKey | undefined>> {
  for (const status of states) {
    const found = await mapped(
      findInPages(askListings(status), async (listing) => {
        if (listing.title !== form.title) return false
        const sent = await $api.setSecondDetailFromEdit({ secondId: listing.id })
        return String(sent.data?.imageList) === String(form.imageList)
      }),
      (listing) => listing && { secondId: listing.id },
    )
    if (found.code !== 200 || found.data) return found
  }
  return known(undefined)
}

/** Sends a new listing once, or the changes to one that has a number. */
export function usePublishListing() {
  const sendNew = sendOnce<SecondForm, SecondKey>({
    send: $api.pushSecond,
    find: findListing,
    change: ({ secondId }, form) => $api.pushSecond({ ...form, secondId }),
  })
  return (form: SecondForm) => (form.secondId ? $api.pushSecond(form) : sendNew(form))
}
