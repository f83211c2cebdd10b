import { openPage } from '@/runtime'

/** A picture of a model, in the form that the viewer takes. */
export interface PictureInfo {
  modelId: number
  /** Tab of the pictures page that it was seen on; 0 is the riders' album. */
  current: number
  /** The picture's place in the album. */
  index?: number
  /** Official pictures are known by id, version and colour. */
  imageId?: number
  motorId?: number
  colorId?: number | null
}

export const openPicture = (info: PictureInfo) =>
  openPage('pages/moto-lib/model-image-preview', { info }, { animation: 'slide-in-bottom' })
