import { onScopeDispose, ref } from 'vue'
import { uploadFilePromise } from '@/api/upload'
import { choosePictures } from '@/common/forms/choose_pictures'
import { usePhotoField } from '@/common/forms/kept_form'
import type { PickedFile } from '@/platform/media'
import { showToast } from '@/runtime'
import type { Row } from '@/types/envelope'
import {
  type Block,
  failed,
  insertPicture,
  inOrder,
  isPicture,
  pictureBlock,
  textBlock,
  unmeasured,
  uploading,
  withoutPicture,
  withRoom,
  type WritingPlace,
} from './long_blocks'

const limit = 20

/** The paragraphs and pictures of a long post while it is written. */
export function useLongBody() {
  const contents = ref<Block[]>([textBlock()])
  const find = (id: number) => contents.value.find((block) => block.id === id)
  const pictures = () => contents.value.filter(isPicture)

  /** The pictures that aren't stored yet, by block. */
  const files = new Map<number, File>()
  /** Kept as long as the editor, whose preview may still show these pictures. */
  const localUrls: string[] = []
  onScopeDispose(() => localUrls.forEach((url) => URL.revokeObjectURL(url)))

  const nextUpload = () => [...files.keys()].find((id) => find(id)?.status === uploading)
  let isUploading = false
  /** Uploads one after another, whatever the rider does to the blocks meanwhile. */
  async function upload() {
    if (isUploading) return
    isUploading = true
    for (let id = nextUpload(); id; id = nextUpload()) {
      const address = await uploadFilePromise(files.get(id)!)
      const picture = find(id)
      if (picture && address) {
        files.delete(id)
        Object.assign(picture, { context: address, status: 'success' })
      } else if (picture) picture.status = failed
    }
    isUploading = false
  }

  function take(picked: PickedFile[], place?: WritingPlace) {
    for (const { file, url } of picked) {
      const picture = pictureBlock(url, uploading)
      files.set(picture.id, file)
      localUrls.push(url)
      contents.value = insertPicture(contents.value, picture, place)
    }
    void upload()
  }
  const field = usePhotoField((picked) => take(picked), 'long')

  return {
    contents,

    async addPictures(place?: WritingPlace) {
      const room = limit - pictures().length
      if (room <= 0) return showToast('最多上传20张照片', { duration: 1000 })
      take(await choosePictures(Math.min(6, room), field), place)
    },
    /** Puts stored pictures to the top, the last one first. */
    addStored(urls: string[]) {
      for (const url of urls)
        contents.value = withRoom([pictureBlock(url, 'success'), ...contents.value])
    },
    retry(picture: Block) {
      picture.status = uploading
      void upload()
    },
    removePicture(picture: Block) {
      files.delete(picture.id)
      contents.value = withoutPicture(contents.value, picture.id)
    },
    sort(ids: string[]) {
      contents.value = inOrder(contents.value, ids)
    },

    isUploading: () => pictures().some(({ status }) => status === uploading),
    /** Takes the blocks of a draft. Pictures whose upload never ended count as failed. */
    restore(blocks: Row[] = []) {
      const kept = blocks.filter((block) => block?.contextClass)
      contents.value = withRoom(
        kept.map(({ id, contextClass, context = '', lineHeight = unmeasured, status }) => {
          const block = { id, contextClass, context, lineHeight, status }
          const isLost = isPicture(block) && status !== 'success'
          // Another editor of the draft doesn't know how far this one's pictures are.
          const own = isLost && files.has(id) && find(id)
          if (own) return own
          // Its address pointed into the phone's memory, which is gone with the editor.
          return isLost ? { ...block, context: '', status: failed } : block
        }),
      )
    },
  }
}
