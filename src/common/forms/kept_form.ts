import { isRef, nextTick, onMounted, onScopeDispose, toRaw, type Ref } from 'vue'
import type { PickedFile } from '@/platform/media'
import { on, openPage, storage, usePage, type Page, type Query } from '@/runtime'
import { store } from '@/store'
import type { KeptForm } from '@/types/kept_form'
import { usePanelActive } from '../screen/panel'

// Android may end the app while the phone's camera or album stands above it. So what the form in front
// holds is stored for that time. At the next start its page opens (`bringBackForm`) and is filled
// (`fillKeptForm`); the photo or film comes before or after that, and goes to its field (`handOverPhotos`).

/** What the rider has written, in refs and reactive records or lists. */
type Values = Record<string, Ref<any> | object>

interface Form {
  name: string
  values: Values
  query: () => Query
  isInFront: Readonly<Ref<boolean>>
}
const forms = new WeakMap<Page, Form[]>()

/**
 * Names what a page's form holds: that is stored while the camera is open, and filled in again. Where the
 * page has several forms, in panels, each has a name; `query` opens the page with this one.
 */
export function keepForm(
  page: Page,
  values: Values,
  { name = '', query = (): Query => page.query } = {},
) {
  const form = { name, values, query, isInFront: usePanelActive() }
  forms.set(toRaw(page), [...(forms.get(toRaw(page)) ?? []), form])
  // A sheet's form goes before its page does.
  onScopeDispose(() => {
    const others = forms.get(toRaw(page))!.filter((other) => other !== form)
    forms.set(toRaw(page), others)
  })
  // A draft or something published is loaded first; who loads it then calls `fillKeptForm`.
  const opensStored = page.query.id || page.query.draftId
  if (!opensStored) onMounted(() => fillKeptForm(page))
}

/** A picture that was still on its way is lost with its file. */
const withoutFiles = (_: string, value: any) =>
  typeof value?.url === 'string' && value.url.startsWith('blob:')
    ? { status: 'failed', message: '上传失败' }
    : value

type Take = (files: PickedFile[]) => unknown
const photoFields = new WeakMap<Page, Map<string, Take>>()

/** A place for photos in a form: call `beforeCamera` before the camera opens, `afterCamera` when it has closed. */
export interface PhotoField {
  beforeCamera: () => void
  afterCamera: () => void
}

/** `take` gets the photo with which the app comes back. The name tells the fields of a page apart. */
export function usePhotoField(take: Take, name = ''): PhotoField {
  const page = toRaw(usePage())
  const fields = photoFields.get(page) ?? new Map<string, Take>()
  photoFields.set(page, fields)
  onMounted(() => {
    fields.set(name, take)
    handOverPhotos()
  })
  onScopeDispose(() => {
    if (fields.get(name) === take) fields.delete(name)
  })

  function storeFormInFront() {
    const form = forms.get(page)?.find(({ isInFront }) => isInFront.value)
    if (!form) return
    const values = Object.entries(form.values).map(([key, it]) => [key, isRef(it) ? it.value : it])
    storage.set('formBehindCamera', {
      openId: store.userInfo.openId,
      route: page.route,
      query: { ...form.query() },
      data: page.data,
      name: form.name,
      values: JSON.parse(JSON.stringify(Object.fromEntries(values), withoutFiles)),
      photoField: name,
    })
  }
  let stop = () => {}
  return {
    beforeCamera() {
      storeFormInFront()
      // Once saved, a draft is found after a restart only by the server's id.
      stop = on('draftSaved', storeFormInFront)
    },
    afterCamera() {
      stop()
      storage.remove('formBehindCamera')
    },
  }
}

/** The form above which the app has ended, until its photo is there. */
let interrupted: { kept: KeptForm; filledPage?: Page; photos?: PickedFile[] } | undefined

/** Opens that form; answers whether there is one. */
export function bringBackForm() {
  const kept = storage.get('formBehindCamera')
  if (!kept) return false
  storage.remove('formBehindCamera')
  if (kept.openId !== store.userInfo.openId) return false
  interrupted = { kept }
  void openPage(kept.route, kept.query, { data: kept.data })
    .then((page) => page.gone)
    .then(() => (interrupted = undefined))
  return true
}

/** Whether this page was opened for the kept form, of that name, which isn't filled in yet. */
export const awaitsKeptForm = (page: Page, name = interrupted?.kept.name) =>
  interrupted?.kept.route === page.route &&
  interrupted.kept.name === name &&
  !interrupted.filledPage

/** Fills in the kept form, once. The page's own content has to stand by then. */
export async function fillKeptForm(page: Page) {
  if (!interrupted || !awaitsKeptForm(page)) return
  const { kept } = interrupted
  const form = forms.get(toRaw(page))?.find(({ name }) => name === kept.name)
  if (!form) return
  interrupted.filledPage = toRaw(page)
  for (const [name, value] of Object.entries(kept.values)) {
    const target = form.values[name]
    if (isRef(target)) target.value = value
    else if (Array.isArray(target)) target.splice(0, target.length, ...value)
    else Object.assign(target!, value)
  }
  // By then the photo fields stand, and have the form's new lists.
  await nextTick()
  handOverPhotos()
}

/** The phone hands over the photos that were taken when the app had ended. */
export function takePhotos(photos: PickedFile[]) {
  if (!interrupted) return
  interrupted.photos = photos
  handOverPhotos()
}

/** A photo whose field isn't shown yet waits for it. */
function handOverPhotos() {
  const { kept, filledPage, photos } = interrupted ?? {}
  const take = filledPage && photos && photoFields.get(filledPage)?.get(kept!.photoField)
  if (!take) return
  interrupted = undefined
  take(photos)
}
