import { registerPlugin, type PluginListenerHandle } from '@capacitor/core'
import { isPhone } from './shell'

export interface HttpForm {
  fields?: Record<string, string>
  /** The field that holds the file; it goes last. */
  name: string
  file: File
}

export interface HttpRequest {
  method: string
  url: string
  headers?: Record<string, string>
  /** JSON text. */
  body?: string
  form?: HttpForm
  /** ms without an answer. */
  timeout: number
}

interface HttpAnswer {
  status: number
  text: string
  /** When the server wrote it, as its header says. */
  date?: string | null
}

export interface UploadOptions {
  /** Percent, 0 to 100. */
  onProgress?: (percent: number) => void
  signal?: AbortSignal
}

interface NativeForm {
  fields: Record<string, string>
  file: { field: string; name: string; type: string; path?: string; base64?: string }
}

/** The native half connects to a pinned host only with one of its certificates. */
interface HttpPlugin {
  request(call: Omit<HttpRequest, 'form'> & { id: number; form?: NativeForm }): Promise<HttpAnswer>
  abort(call: { id: number }): Promise<void>
  configureCertificates(pins: { host: string; server: string[] }): Promise<void>
  addListener(
    event: 'progress',
    handler: (progress: { id: number; percent: number }) => void,
  ): Promise<PluginListenerHandle>
}

const plugin = registerPlugin<HttpPlugin>('Http')
let calls = 0

/** Rejects when no answer comes; every HTTP status is an answer. */
export function request(call: HttpRequest): Promise<HttpAnswer> {
  return isPhone ? nativeRequest(call) : browserRequest(call)
}

/** Like `request`, for long uploads: the time-out begins anew with each piece that gets through. */
export function upload(call: HttpRequest, options: UploadOptions = {}): Promise<HttpAnswer> {
  return isPhone ? nativeRequest(call, options) : browserUpload(call, options)
}

/** From now on the host is trusted only with one of these certificates. A browser can't do that. */
export async function configureCertificates(pins: { host: string; server: string[] }) {
  if (isPhone) await plugin.configureCertificates(pins)
  else console.log('certificates', pins.host, pins.server.length)
}

function formData({ fields = {}, name, file }: HttpForm) {
  const data = new FormData()
  for (const [field, value] of Object.entries(fields)) data.append(field, value)
  data.append(name, file)
  return data
}

async function browserRequest({ url, form, timeout, ...init }: HttpRequest) {
  const body = form ? formData(form) : init.body
  // A small text still arrives when it is sent while the window closes.
  const keepalive = Boolean(init.body && init.body.length < 8000)
  const signal = AbortSignal.timeout(timeout)
  const answer = await fetch(url, { ...init, body, keepalive, signal })
  const date = answer.headers.get('date')
  return { status: answer.status, text: await answer.text(), date }
}

/** `fetch` can't tell how far an upload has come. */
function browserUpload(
  { method, url, headers = {}, form, timeout }: HttpRequest,
  { onProgress, signal }: UploadOptions,
) {
  return new Promise<HttpAnswer>((resolve, reject) => {
    const call = new XMLHttpRequest()
    let timer: ReturnType<typeof setTimeout>
    const wait = () => {
      clearTimeout(timer)
      timer = setTimeout(() => call.abort(), timeout)
    }
    call.upload.onprogress = ({ loaded, total }) => {
      wait()
      onProgress?.(Math.floor((loaded / total) * 100))
    }
    call.onload = () => resolve({ status: call.status, text: call.responseText })
    call.onabort = () => reject(new Error('upload ended without an answer'))
    call.onerror = call.onabort
    call.onloadend = () => clearTimeout(timer)
    call.open(method, url)
    for (const [name, value] of Object.entries(headers)) call.setRequestHeader(name, value)
    signal?.addEventListener('abort', () => call.abort())
    call.send(form && formData(form))
    wait()
  })
}

async function nativeRequest(
  { form, ...call }: HttpRequest,
  { onProgress, signal }: UploadOptions = {},
) {
  const id = ++calls
  const listener = onProgress
    ? await plugin.addListener('progress', (e) => e.id === id && onProgress(e.percent))
    : undefined
  const abort = () => void plugin.abort({ id })
  signal?.addEventListener('abort', abort)
  function send(nativeForm?: NativeForm) {
    signal?.throwIfAborted()
    return plugin.request({ ...call, id, form: nativeForm })
  }
  try {
    if (!form) return await send()
    const { name, fields = {}, file } = form
    const head = { field: name, name: file.name, type: file.type }
    const { handOver } = await import('./hand_over')
    return await handOver(file, (content) => send({ fields, file: { ...head, ...content } }))
  } finally {
    signal?.removeEventListener('abort', abort)
    await listener?.remove()
  }
}
