import { apiRoot } from '@/api/client'
import type { Stored } from '@/catalogue'
import { now } from '@/platform/clock'
import { download } from '@/platform/files'
import { configureCertificates } from '@/platform/http'
import { relaunch, stackRoutes, storage } from '@/runtime'
import { settings } from '@/settings'

type Certificates = Stored['SSL_CERTIFICATE']

const pin = (list: Certificates) =>
  configureCertificates({
    host: settings.apiHost,
    server: list.map(({ serverCert }) => serverCert),
  })

const isCertificates = (list: unknown): list is Certificates =>
  Array.isArray(list) &&
  list.length > 0 &&
  list.every(
    (entry) => typeof entry?.serverCert === 'string' && typeof entry.expireTimeStamp === 'number',
  )

const same = (a: Certificates = [], b: Certificates) =>
  a.length === b.length &&
  a.every(
    ({ serverCert, expireTimeStamp }, i) =>
      serverCert === b[i]!.serverCert && expireTimeStamp === b[i]!.expireTimeStamp,
  )

async function refresh() {
  try {
    // Not through the client: this one must get through when the pinned list is out of date.
    const answer = await download(`${apiRoot}appconfig/getServerCert`)
    const { data } = JSON.parse(await answer.text())
    if (!isCertificates(data)) throw new Error('no certificates')
    await pin(data)
    if (!same(storage.get('SSL_CERTIFICATE'), data)) storage.set('SSL_CERTIFICATE', data)
  } catch (error) {
    console.log('getServerCert', error)
  }
}

/** Fetches the server's present certificates and begins anew at the home page. */
export async function getServerCert() {
  await refresh()
  await relaunch()
}

const month = 30 * 86_400

/** Pins the API host to the stored certificates, and renews the list in its last month. */
export function onMountSsl() {
  const stored = storage.get('SSL_CERTIFICATE')
  const list = stored ?? settings.certificates
  if (!stored) storage.set('SSL_CERTIFICATE', list)
  const newest = Math.max(0, ...list.map(({ expireTimeStamp }) => expireTimeStamp))
  const left = newest - Math.floor(now() / 1000)
  if (list.length && (!stored || left > 0))
    pin(list).catch((error) => console.log('certificates', error))
  if (!stored || left >= month) return
  // A push or a shared link may have opened something meanwhile.
  void refresh().then(() => {
    if (!stackRoutes().length) return relaunch()
  })
}
