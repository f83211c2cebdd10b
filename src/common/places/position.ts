import { computed, shallowRef, watch } from 'vue'
import { now } from '@/platform/clock'
import { getLocation, type Coordinates } from '@/platform/location'
import { checkPermission, permissionState, requestPermissions } from '@/platform/permissions'
import { onShow, showToast, system, usePage } from '@/runtime'
import { offerLocationSettings, offerSettings } from '../app_settings'
import { metresBetween } from './distance'
import { $openPage } from '../open_page'
import { wait } from '../timing/wait'

// All pages share one position. Call
//   usePosition   on a page that shows distances
//   askPosition   for what the rider has tapped: asks for the permission, and tells him what is wrong
//   findPosition  for all else: asks and tells him nothing
//   mayLocate     for what needs only the permission

const location = 'ACCESS_FINE_LOCATION'
/** ms for which a fix is the rider's present place. */
const presentFor = 30_000
/** ms for which no less accurate rough fix takes its place, nor a fine one is needed; after that he may have ridden too far. */
const keptFor = 5000
/** m within which a fix needs no better one. */
const goodEnough = 100

const fix = shallowRef<{ place: Coordinates; accuracy: number; at: number }>()
const hasFailed = shallowRef(false)
let search: { first: Promise<unknown>; best: Promise<unknown> } | undefined

/**
 * The phone's answer to where the rider is. 'denied': the app may not know it, or not yet; 'off': no
 * app may; 'unavailable': it found none, as under a roof.
 */
export const positionState = computed(() => {
  const permission = permissionState(location)
  if (permission === 'off') return permission
  if (permission === 'denied' || permission === 'prompt') return 'denied'
  if (fix.value) return 'found'
  return hasFailed.value ? 'unavailable' : 'asking'
})
/** Where the rider is, in GCJ-02: his last place while no newer one is found. */
export const position = computed(() =>
  positionState.value === 'found' ? fix.value!.place : undefined,
)
/** m by which it may be wrong. */
export const positionAccuracy = computed(() => fix.value?.accuracy)

const age = () => (fix.value ? now() - fix.value.at : Infinity)
const isPresent = () => age() < presentFor

async function measure(kind: 'rough' | 'fine') {
  const found = await getLocation(kind)
  if (!found.ok) return
  const { latitude, longitude, accuracy } = found
  const isWorse = age() < keptFor && accuracy > fix.value!.accuracy
  if (kind === 'rough' && isWorse) return
  fix.value = { place: { latitude, longitude }, accuracy, at: now() }
}

/**
 * One search serves all calls that come meanwhile. `first` ends once there is any fix, `best` once no
 * better one will come; both also end without one.
 */
function startSearch() {
  if (search) return search
  hasFailed.value = false
  // One after the other: asked for both at once, phones answer neither before the fine one, which may
  // never come under a roof.
  const rough = measure('rough')
  const best = rough.then(async () => {
    if (age() >= keptFor || fix.value!.accuracy > goodEnough) await measure('fine')
    // He may have refused, or switched it off.
    if (!isPresent()) await checkPermission(location)
    hasFailed.value = !isPresent()
    search = undefined
  })
  search = { first: rough.then(() => (isPresent() ? undefined : best)), best }
  return search
}

watch(
  () => permissionState(location),
  (state, former) => {
    if (state !== 'granted') fix.value = undefined
    // Not at the first look: who needs the position then searches by himself.
    else if (former) void startSearch()
  },
  { flush: 'sync' },
)

/** Leads a rider to what keeps the phone from telling where he is. */
function tellMissing(reason = '使用此功能需开启定位权限') {
  if (positionState.value === 'off') void offerLocationSettings()
  else if (positionState.value !== 'denied') showToast('位置获取失败，请稍后再试')
  else if (system.platform === 'android') $openPage.openPubPermission(location)
  else void offerSettings(reason)
}

/** Whether the app may know where the rider is. Asks him when it may not yet. */
export async function mayLocate(reason?: string) {
  if (await checkPermission(location)) return true
  // Android's riders first read on a page of the app why it asks.
  if (system.platform !== 'android' && permissionState(location) === 'prompt') {
    const answers = await requestPermissions([location])
    if (answers[location] === 'granted') return true
  }
  tellMissing(reason)
  return false
}

/**
 * Where the rider is, for what he has tapped; without it he is told why. Where no search succeeds his last
 * place will do. `isBest` waits for the best that the phone can do now, however rough that is, and takes
 * no former place.
 */
export async function askPosition({ isBest = false } = {}) {
  if (!(await mayLocate())) return
  if (isBest) await startSearch().best
  else if (!isPresent()) await startSearch().first
  if (position.value && (isPresent() || !isBest)) return position.value
  tellMissing()
}

/** Whether the rider is known to be within 200 m of his position now: others may be led there. */
export const isPositionExact = () => isPresent() && fix.value!.accuracy <= 200

/**
 * Where the rider is, without asking him anything. Waits for `patience` ms, or half a second where his
 * last place can serve; with Infinity until the phone gives up. `isExact` waits for the best, and answers
 * only a place that is exact.
 */
export async function findPosition({ patience = 500, isExact = false } = {}) {
  const isKnown = isPresent() && (!isExact || fix.value!.accuracy <= goodEnough)
  if (!isKnown && (await checkPermission(location))) {
    const { first, best } = startSearch()
    if (isExact) await best
    else if (patience === Infinity) await first
    else await Promise.race([first, wait(position.value ? 500 : patience)])
  }
  return isExact && !isPositionExact() ? undefined : position.value
}

/** Whether the distances from one place still do for the other. */
const isNear = (place: Coordinates, before?: Coordinates) =>
  before !== undefined && metresBetween(place, before) < 500

/**
 * For a page that tells distances: `locate` waits a moment for the position before the server is asked,
 * `late` asks again when it has come after that, or was far off. Only distances may change then.
 */
export function usePosition(late?: () => unknown) {
  const page = usePage()
  /** The last one for distances; missing while `locate` waits. */
  let request: { place?: Coordinates } | undefined

  async function locate() {
    request = undefined
    const place = await findPosition()
    request = { place }
    return place
  }
  function follow() {
    const place = position.value
    if (!place || !request || !page.shown || isNear(place, request.place)) return
    request = { place }
    late?.()
  }
  watch(position, follow)
  onShow(async () => {
    await findPosition()
    follow()
  })
  return { position, locate }
}
