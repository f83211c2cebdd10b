import { openPage, storage } from '@/runtime'
import { settings } from '@/settings'

export function guideInit() {
  if (storage.get('APP_VERSION_CODE') === settings.guideVersion) return
  // Written first: a guide that is closed in any way doesn't return.
  storage.set('APP_VERSION_CODE', settings.guideVersion)
  void openPage('pages/common/guide/guide-page', {}, { animation: 'fade-in' })
}
