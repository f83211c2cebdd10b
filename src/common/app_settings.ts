import { openAppSettings } from '@/platform/browser'
import { showModal } from '@/runtime'

/** Says what is missing and leads to the app's page in the system settings. */
export async function offerSettings(content: string, title = '提示') {
  if (await showModal({ title, content })) void openAppSettings()
}
