/*
 * Checks the picture cache: the first look returns the address and saves a copy in the background,
 * and later looks return the path of the copy. A storage entry under the address points to the
 * saved file, and both have to exist for a copy to count. The downloads are faked, with a status
 * that each test can change.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { clearImageCache, imageCache, imageCacheSize } from '@/common/imageTools'
import { removeSavedFile, savedFile } from '@/platform/files'
import { storage } from '@/runtime'

const day = 86_400_000
let status = 200
/**
 * The status is read at each call, so a test can turn from refusal to success.
 */
const fetched = vi.fn(async () => new Response('picture', { status }))
vi.stubGlobal('fetch', fetched)
/**
 * imageCache returns before its copy is saved, so the tests wait for the storage entry.
 */
const kept = (address: string) =>
  vi.waitFor(() => expect(storage.get(`cached-image${address}`)).toBeTruthy(), 10_000)

afterEach(() => {
  vi.useRealTimers()
  fetched.mockClear()
  status = 200
})

test('the first look shows the address, the next one the copy', async () => {
  expect(await imageCache('/a.jpg')).toBe('/a.jpg')
  await kept('/a.jpg')
  const path = await imageCache('/a.jpg')
  expect(path).not.toBe('/a.jpg')
  expect(await (await savedFile(path))!.blob.text()).toBe('picture')
  expect(fetched).toHaveBeenCalledOnce()
})

test('an old copy is thrown away and fetched anew', async () => {
  // Only Date is set back 91 days; the real timers are needed for the saving and the waiting.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - 91 * day })
  await imageCache('/old.jpg')
  await kept('/old.jpg')
  const old = storage.get('cached-image/old.jpg')!
  vi.useRealTimers()
  // The second argument is the greatest age in days: at 100 the copy still counts, while the
  // default finds it too old.
  expect(await imageCache('/old.jpg', 100)).toBe(old)
  expect(await imageCache('/old.jpg')).toBe('/old.jpg')
  await kept('/old.jpg')
  await vi.waitFor(async () => expect(await savedFile(old)).toBeUndefined(), 10_000)
  expect(await imageCache('/old.jpg')).not.toBe('/old.jpg')
})

test('neither a refused download nor a lost file counts as a copy', async () => {
  status = 404
  // A refused download leaves no entry to wait for, so the log is the sign that it has ended.
  const log = vi.spyOn(console, 'log')
  await imageCache('/b.jpg')
  await vi.waitFor(() => expect(log).toHaveBeenCalled(), 10_000)
  expect(storage.get('cached-image/b.jpg')).toBeUndefined()
  status = 200
  await imageCache('/b.jpg')
  await kept('/b.jpg')
  // The entry stays while its file goes, and the next look has to notice that and give the
  // address.
  await removeSavedFile(storage.get('cached-image/b.jpg')!)
  expect(await imageCache('/b.jpg')).toBe('/b.jpg')
})

test('clearing the cache takes the copies and nothing else', async () => {
  storage.set('searchHistory', ['头盔'])
  await imageCache('/c.jpg')
  await kept('/c.jpg')
  const path = storage.get('cached-image/c.jpg')!
  // Copies from the tests before may still be there, so the size is only known to be at least that
  // of this one.
  expect(await imageCacheSize()).toBeGreaterThanOrEqual('picture'.length)
  await clearImageCache()
  expect(await imageCacheSize()).toBe(0)
  expect(await savedFile(path)).toBeUndefined()
  expect(storage.get('cached-image/c.jpg')).toBeUndefined()
  expect(storage.get('searchHistory')).toEqual(['头盔'])
})
