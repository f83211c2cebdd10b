import { dial } from '@/platform/dialler'
import { showToast } from '@/runtime'
import { dialable } from './point_texts'

/** Tells whether the dialler has opened. Riders type the numbers of shops, and some are none. */
export async function callShop(phone?: string) {
  const number = dialable(phone)
  if (number) return (await dial(number)).ok
  showToast('商家还没有留下有效的电话')
  return false
}
