import { missing } from '@/platform/phone_only'
import { showToast } from './feedback'

/** Whether this build of the app lacks the facility; the rider then reads so. */
export function tellMissing(answer: unknown, text = '该方式暂不可用，请选择其他方式') {
  const isMissing = (answer as { code?: number }).code === missing
  if (isMissing) showToast(text)
  return isMissing
}
