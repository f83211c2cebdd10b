import { openPage, storage } from '@/runtime'

/** Another text shows the guide once more to everybody. */
const guideVersion = '2025032111'

export function guideInit() {
  if (storage.get('APP_VERSION_CODE') === guideVersion) return
  // Written first: a guide that is closed in any way doesn't return.
  storage.set('APP_VERSION_CODE', guideVersion)
  void openPage('pages/common/guide/guide-page', {}, { animation: 'fade-in' })
}
