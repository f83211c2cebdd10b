import { $api } from '@/api/api'
import { findInPages } from '@/common/find_in_pages'
import { sendOnce } from '@/common/send_once'
import type { SecondForm, SecondKey } from '@/types/second'

/** Under review, which may be over, or have failed. */
const states = [2, 1, 3]

/** Looks for the seller's listing that has the pictures of this form. */
async function findListing({ title, imageList }: SecondForm) {
  for (const status of states) {
    const { data, ...answer } = await findInPages(
      async (page) => {
        const { data, ...answer } = await $api.getMySecondList({ ...page, status })
        return { ...answer, data: { dataList: data?.releaseList ?? [] } }
      },
      async ({ id, title: name }) => {
        if (name !== title) return false
        const { data } = await $api.setSecondDetailFromEdit({ secondId: id })
        return String(data?.imageList) === String(imageList)
      },
    )
    if (answer.code !== 200 || data) return { ...answer, data: data && { secondId: data.id } }
  }
  return { code: 200, message: '', data: undefined }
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
