import { createApp } from 'vue'
import './style.css'
import { CallFailure, setHeaderToken } from './api/client'
import { askAhead } from './components/home/home_feed'
import { wait } from './common/timing/wait'
import Home from './pages/main/home.vue'
import { loadDeviceId } from './platform/info'
import { isPhone } from './platform/shell'
import { hideLaunchPicture } from './platform/status_bar'
import { painted, relaunch, storage } from './runtime'
import AppRoot from './runtime/AppRoot.vue'
import { followHistory } from './runtime/history'
import { setPages } from './runtime/page_files'
import { measureSystem } from './runtime/system'
import { settings } from './settings'
import { init, store } from './store'

/** In a development build an address opens its page over the home page. */
async function openAddress(hash: string) {
  const address = hash.replace(/^#\/?/, '')
  if (!settings.dev || !address) return
  const { followLink } = await import('./common/open_link')
  followLink(address)
}

// The table of all pages is larger than what the first one needs beside it.
setPages(async (route) =>
  route === 'pages/main/home' ? { default: Home } : (await import('./page_table')).loadFile(route),
)

// The first page's requests carry the stored login, so that comes first.
await Promise.all([storage.load(), loadDeviceId()])
init()
if (store.token) setHeaderToken(store.token)
if (isPhone) (await import('./common/ssl')).onMountSsl()
// With its first rows at hand the page is laid out once; a slow line doesn't hold it up.
await Promise.race([askAhead(), wait(50)])
measureSystem()

const { hash } = location
const app = createApp(AppRoot)
// A failed call has been logged already.
app.config.errorHandler = (error) => error instanceof CallFailure || console.error(error)
app.mount('#app')
// A login that has ended may have opened its page by now.
await relaunch(() => true)
void hideLaunchPicture()
// What comes now would hold up the first frame.
await painted()
followHistory(openAddress)
const { onLaunch } = await import('./common/start/launch')
onLaunch()
// The home page stands already, perhaps with the guide above it.
if (hash !== '#/pages/main/home') await openAddress(hash)
// Last: what it opens comes above the page of the address.
if (settings.dev) await import('./dev')
