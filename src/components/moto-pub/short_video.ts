/*
 * Takes a picked film through preparation and upload, while the tile shows where it stands and the
 * caller hears of progress through tell. Preparation and upload each store their AbortController
 * in task, and clear aborts the current one. Work that ends late finds its signal aborted and
 * leaves the state alone. Object URLs are collected on the way and released together by clear.
 */
import { onScopeDispose, shallowReactive, shallowRef } from 'vue'
import { uploadVideo } from '@/api/upload'
import { useAction } from '@/common/asking/action'
import { chooseVideo } from '@/common/forms/choose_pictures'
import { usePhotoField } from '@/common/forms/kept_form'
import type { PickedFile } from '@/platform/media'
import { showLoading, showToast, system } from '@/runtime'
import type { StoredVideo } from '@/types/media'
import { longest, preparation, type Part } from './film_length'

interface Film {
  file: File
  url: string
  cover: string
}

interface Trimming {
  url: string
  duration: number
  /** Gets no part when the rider leaves. */
  done: (part?: Part) => void
}

/** Takes a film from the phone, makes it short and light enough, and stores it. */
export function useShortVideo(tell: {
  /** 100 once the server has the video, 0 when there is none. */
  progress: (percent: number) => void
  stored: (video: StoredVideo) => void
}) {
  const tile = shallowReactive({
    state: 'empty' as 'empty' | 'uploading' | 'failed' | 'stored',
    cover: '',
    url: '',
    percent: 0,
  })
  const trimming = shallowRef<Trimming>()
  /** Percent; absent while nothing is compressed. */
  const compressed = shallowRef<number>()
  // Stays after a failed upload, so that retry sends the prepared file without cutting it again.
  let film: Film | undefined
  let task = new AbortController()
  const urls: string[] = []

  const local = (blob: Blob | null) => {
    if (!blob) return ''
    const url = URL.createObjectURL(blob)
    urls.push(url)
    return url
  }

  // The abort comes first, so that a preparation woken by done() finds its signal aborted. Without
  // done(), askPart would wait forever for a part.
  function clear() {
    task.abort()
    trimming.value?.done()
    compressed.value = undefined
    film = undefined
    Object.assign(tile, { state: 'empty', cover: '', url: '', percent: 0 })
    // splice(0) empties the list while handing over its URLs, so none is revoked twice.
    urls.splice(0).forEach((url) => URL.revokeObjectURL(url))
  }
  onScopeDispose(clear)

  function report(percent: number) {
    tile.percent = percent
    tell.progress(percent)
  }

  // The promise settles when the trimming's done is called, with a part or without one. The
  // trimming is removed first, so the question is gone before prepare goes on.
  const askPart = (url: string, duration: number) =>
    new Promise<Part | undefined>((resolve) => {
      const done: Trimming['done'] = (part) => {
        trimming.value = undefined
        resolve(part)
      }
      trimming.value = { url, duration, done }
    })

  /** Trims and compresses the film where needed; answers nothing when the rider has cancelled. */
  async function prepare({ file, url }: PickedFile, signal: AbortSignal) {
    const done = showLoading('视频加载中...')
    const { copyVideo, cutVideo, readVideo } = await import('@/platform/video').finally(done)
    const facts = await readVideo(file)
    const need = preparation(facts)
    if (!need) return { file: await copyVideo(file), url, cover: '' }
    // Only 'trim' asks the rider; a film with another need is cut from 0 to longest without a
    // question.
    const part: Part | undefined =
      need === 'trim' ? await askPart(url, facts.duration) : [0, longest]
    if (!part || signal.aborted) return
    const [start, end] = part
    compressed.value = 0
    const onProgress = (percent: number) => {
      // A late report would otherwise bring the percentage back after clear has removed it.
      if (!signal.aborted) compressed.value = percent
    }
    const { image, mp4 } = await cutVideo(file, { start, end, onProgress, signal })
    return { file: mp4, url: local(mp4), cover: local(image) }
  }

  async function upload() {
    task = new AbortController()
    const { signal } = task
    tile.state = 'uploading'
    // Not 100 before the server has answered, nor 0, which means that there is no video.
    const onProgress = (percent: number) => {
      if (!signal.aborted) report(Math.min(99, Math.max(1, percent)))
    }
    // Reports 1 at once, as the 0 is raised; a later 100 is held at 99 until the answer is there.
    onProgress(0)
    const video = await uploadVideo(film!.file, { signal, onProgress })
    if (signal.aborted) return
    if (!video) {
      tile.state = 'failed'
      report(0)
      return
    }
    // Only the cover changes to the server's. The tile goes on playing the local film, so its URL
    // must stay valid until clear.
    tile.cover = video.imageUrl
    tile.state = 'stored'
    tell.stored(video)
    report(100)
  }

  async function take(picked: PickedFile) {
    // Noted before the checks, so that clear also releases the URL of a film that is turned down.
    urls.push(picked.url)
    if (system.platform !== 'ios' && /\.mov$/i.test(picked.file.name))
      return showToast('安卓暂不支持mov格式视频上传', { duration: 3000, mask: true })
    task = new AbortController()
    const { signal } = task
    try {
      film = await prepare(picked, signal)
    } catch (error) {
      console.log('视频处理失败', error)
      if (signal.aborted) return
      showToast('视频上传失败，请重新上传', { duration: 3000 })
      report(0)
    }
    compressed.value = undefined
    if (!film || signal.aborted) return
    Object.assign(tile, { cover: film.cover, url: film.url })
    // Not awaited: take ends once the film is prepared, and the upload goes on by itself.
    void upload()
  }
  const field = usePhotoField(([picked]) => take(picked!))
  const pick = useAction(async () => {
    const picked = await chooseVideo(field)
    if (picked) await take(picked)
  })

  return {
    tile,
    trimming,
    compressed,
    pick,
    retry: upload,
    /** Also ends a preparation or upload that is under way. */
    remove() {
      clear()
      tell.progress(0)
    },
    /** Shows a video that the server has already. */
    show({ videoUrl, imageUrl }: { videoUrl: string; imageUrl: string }) {
      // Ends a running upload first, so that its result can't replace the video shown here.
      clear()
      Object.assign(tile, { state: 'stored', cover: imageUrl, url: videoUrl, percent: 100 })
    },
  }
}
