import type { Page } from 'playwright-core'
import { settings } from '../src/settings.ts'

/** Makes it a phone that has run the app before: no guide and no start-up ad cover the page. */
export const knownRider = (page: Page) =>
  page.addInitScript((guideVersion) => {
    // A document within a page may have no storage.
    if (window !== top) return
    localStorage.setItem('quorvel.APP_VERSION_CODE', JSON.stringify(guideVersion))
    localStorage.setItem('quorvel.LAST_AD_TIME', String(Date.now()))
  }, settings.guideVersion)
