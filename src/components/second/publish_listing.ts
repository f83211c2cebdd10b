import { $api } from '@/api/api'
import { known, mapped } from '@/common/answer'
import { findInPages } from '@/common/find_in_pages'
import { sendOnce } from '@/common/send_once'
import type { SecondForm, SecondKey } from '@/types/second'

/** Under review, which may be over, or have failed. */
const states = [2, 1, 3]

/** Looks for the seller's listing that has the pictures of this form. */
async function findListing(form: SecondForm) {
  for (const status of states) {
    const { data: found, ...answer } = await findInPages(
      (page) =>
        mapped($api.getMySecondList({ ...page, status }), (list) => ({
          dataList: list?.releaseList ?? [],
        })),
      async (listing) => {
        if (listing.title !== form.title) return false
        const sent = await $api.setSecondDetailFromEdit({ secondId: listing.id })
        return String(sent.data?.imageList) === String(form.imageList)
      },
    )
    if (answer.code !== 200 || found) return { ...answer, data: found && { secondId: found.id } }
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
