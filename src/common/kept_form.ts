import { isRef, nextTick, toRaw, type Ref } from 'vue'
import type { PickedFile } from '@/platform/media'
import {
  on,
  openPage,
  painted,
  storage,
  tappedKey,
  topPage,
  type Page,
  type Query,
} from '@/runtime'
import { store } from '@/store'
import type { KeptForm } from '@/types/kept_form'

// Android may end the app while the phone's camera or album stands above it. So what the form in front
// holds is stored for that time, and brought back at the next start, with the photo.

/** Refs and reactive records or lists that hold what the rider has written. */
type Fields = Record<string, Ref<any> | object>

interface Form {
  fields: Fields
  draftQuery?: () => Query | undefined
}
const forms = new WeakMap<Page, Form>()

/** Keeps a page's form. `draftQuery` names the draft that has its text already, where there is one. */
export const keepForm = (page: Page, fields: Fields, draftQuery?: Form['draftQuery']) =>
  void forms.set(page, { fields, draftQuery })

/** A picture that was still on its way is lost with its file. */
const withoutFiles = (_: string, value: any) =>
  typeof value?.url === 'string' && value.url.startsWith('blob:')
    ? { status: 'failed', message: '上传失败' }
    : value

const keysLike = (page: Page, looks: string) =>
  [...page.layer.parentElement!.querySelectorAll('button')].filter((it) => it.className === looks)

/** The form on which the rider has just tapped a key that adds pictures: to store, and to forget again. */
export function formInFront() {
  const [page, key] = [topPage(), tappedKey()]
  const form = page && forms.get(toRaw(page))
  if (!form || !key) return { store: () => {}, forget: () => {} }
  const looks = key.className
  const index = keysLike(page, looks).indexOf(key as HTMLButtonElement)
  const keep = () => {
    const draftQuery = form.draftQuery?.()
    const values = Object.entries(form.fields).map(([name, it]) => [
      name,
      isRef(it) ? it.value : it,
    ])
    storage.set('formBehindCamera', {
      openId: store.userInfo.openId,
      route: page.route,
      query: draftQuery ?? { ...page.query },
      data: page.data,
      fields: draftQuery
        ? undefined
        : JSON.parse(JSON.stringify(Object.fromEntries(values), withoutFiles)),
      key: { looks, index },
    })
  }
  let stop = () => {}
  return {
    store() {
      keep()
      // Its first save gives a draft another name.
      stop = on('draftSaved', keep)
    },
    forget() {
      stop()
      storage.remove('formBehindCamera')
    },
  }
}

/** What was kept, until its page has taken it. */
let interrupted: KeptForm | undefined
let isBroughtBack = false
let photo: PickedFile | undefined
let addPhoto = () => {}

async function reopen({ route, query, data }: KeptForm) {
  const page = await openPage(route, query, { data })
  await page.gone
  interrupted = undefined
  isBroughtBack = false
  photo = undefined
  addPhoto = () => {}
}
/** Opens the form above which the app has ended; answers whether there is one. */
export function bringBackForm() {
  const kept = storage.get('formBehindCamera')
  if (!kept) return false
  storage.remove('formBehindCamera')
  if (kept.openId !== store.userInfo.openId) return false
  interrupted = kept
  isBroughtBack = true
  void reopen(kept)
  return true
}

/** Fills in what was kept, once the page has its own content. */
export async function fillKeptForm(page: Page) {
  if (interrupted?.route !== page.route) return
  const { fields = {}, key } = interrupted
  interrupted = undefined
  const form = forms.get(toRaw(page))?.fields ?? {}
  for (const [name, value] of Object.entries(fields)) {
    const field = form[name]
    if (isRef(field)) field.value = value
    else if (Array.isArray(field)) field.splice(0, field.length, ...value)
    else Object.assign(field!, value)
  }
  await nextTick()
  await painted()
  // The key that asked for the photo finds it waiting.
  addPhoto = () => photo && keysLike(page, key.looks)[key.index]?.click()
  addPhoto()
}

/** The phone hands over the photo that was taken when the app had ended. */
export function takePhoto(taken: PickedFile) {
  if (!isBroughtBack) return
  photo = taken
  addPhoto()
}
export function waitingPhoto() {
  const taken = photo
  photo = undefined
  return taken
}
