/*
 * Gets the text of a QR code from an answer prepared in a development build, from the camera or
 * from a typed field. Both the camera and the field give '' when the user leaves, which `scanCode`
 * reports as cancelled; what they throw becomes a failure. While the camera runs, a full-screen
 * cover takes the app's place, and it goes however the scan ends.
 */
import { settings } from '@/settings'
import { cancelled, failure, type Result } from './phone_only'
import { isPhone } from './shell'

/** Reads a QR code with the camera; a browser that can't takes the text from a field. */
export async function scanCode(signal?: AbortSignal): Promise<Result<{ text: string }>> {
  const ready = settings.dev && (await import('./dev/ask')).preparedAnswer('scan')
  try {
    const text = ready || (await (canScan() ? scanWithCamera(signal) : typeCode(signal)))
    if (text) return { ok: true, text }
    return { ok: false, code: cancelled, message: 'cancelled' }
  } catch (error) {
    return failure(error)
  }
}

const canScan = () => isPhone || 'BarcodeDetector' in window

async function typeCode(signal?: AbortSignal) {
  const { sheet } = await import('./sheet')
  // The order counts: with a field, the first choice answers the typed text. Confirming an empty
  // field gives '' and so counts as cancelled too.
  const choices = { ok: '确定', '': '取消' }
  return sheet({ title: '扫一扫', field: '二维码内容', choices, signal })
}

async function scanWithCamera(signal?: AbortSignal): Promise<string> {
  const { BarcodeFormat, BarcodeScanner } = await import('@capacitor-mlkit/barcode-scanning')
  const { camera } = await BarcodeScanner.requestPermissions()
  // Carries no code, so `failure` answers -1 and not the -100 of a cancelled scan.
  if (camera !== 'granted') throw new Error('camera refused')
  // The user may have left during the permission question. The viewfinder listens only for a later
  // abort and would miss one that has passed.
  signal?.throwIfAborted()
  const { video, left, remove } = viewfinder(signal)
  try {
    // Listens before the scan starts, so that no early code is lost.
    const found = new Promise<string>((resolve) => {
      void BarcodeScanner.addListener('barcodesScanned', ({ barcodes: [code] }) => {
        // Absent where a code holds no text.
        if (code?.rawValue) resolve(code.rawValue)
      })
    })
    await BarcodeScanner.startScan({ formats: [BarcodeFormat.QrCode], videoElement: video })
    return await Promise.race([found, left])
  } finally {
    // The app shows again at once, without waiting for the plugin to stop.
    remove()
    await BarcodeScanner.removeAllListeners()
    await BarcodeScanner.stopScan()
  }
}

/** On phones the camera's picture lies behind the web view, so the app steps aside. */
function viewfinder(signal?: AbortSignal) {
  const cover = document.createElement('div')
  cover.style.cssText = 'position:fixed;inset:0;z-index:9999'
  const video = document.createElement('video')
  video.playsInline = true
  video.style.cssText = 'width:100%;height:100%;object-fit:cover'
  const close = document.createElement('button')
  close.textContent = '取消'
  close.style.cssText =
    'position:absolute;left:50%;bottom:60px;padding:10px 40px;border:0;border-radius:24px;transform:translateX(-50%)'
  cover.append(video, close)
  const hidden = document.createElement('style')
  hidden.textContent = 'html,body{background:none!important}#app{visibility:hidden!important}'
  document.head.append(hidden)
  document.body.append(cover)
  return {
    video,
    left: new Promise<string>((resolve) => {
      const leave = () => resolve('')
      close.onclick = leave
      signal?.addEventListener('abort', leave)
    }),
    remove() {
      hidden.remove()
      cover.remove()
    },
  }
}
