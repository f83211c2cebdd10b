import type { Marks } from './content'
import type { Author } from './user'

export interface ModelPicture {
  imageId: number
  imageUrl: string
  preViewImageUrl?: string
}

/** The pictures of one version in one colour. */
export interface PictureGroup {
  motorId: number
  motorName: string
  colorId?: number | null
  colorName?: string
  /** Yuan, 0 for none. */
  price?: number
  motorImageList?: ModelPicture[]
}

export interface ModelColour {
  colorId: number
  colorName: string
  /** CSS colours that make up the paint. */
  colorData?: string[]
}

/** A version with the colours that it comes in. */
export interface PaintedVersion {
  motorId: number
  motorName: string
  price: number
  saleStatus?: number
  typeYear?: string
  colorIdList?: number[]
}

export interface ModelColours {
  colorList?: ModelColour[]
  motorList?: PaintedVersion[]
}

/** What a model's pictures are narrowed to; 0 leaves version or colour open. */
export interface PictureChoice {
  motorId: number
  motorName: string
  colorId: number
  colorName: string
}

/** The electronic manual of a model, with what its head shows. */
export interface ModelManual {
  brandName: string
  modelName: string
  priceStr: string
  /** Empty for none. */
  manualUrl?: string
  preViewImageUrl?: string
}

/** One of a model's manuals. */
export interface ManualDocument {
  name: string
  /** Which versions it is for, and how long it is. */
  desc?: string
  manualUrl: string
}

interface ModelFilm extends Partial<Marks> {
  articleId: number
  author?: Author
  videoId: number
}

/** A film that explains a model; `type` is its class, 1 to 4. */
export interface ManualVideo extends ModelFilm {
  type: number
  title: string
  videoInfo?: { videoId: number; imageUrl?: string; time?: string }
}

/** A recording of a model's engine, with the others of that model. */
export interface EngineSound extends ModelFilm {
  articleType: string
  articleTitle?: string
  time?: string
  videoList?: EngineSoundRow[] | null
}

export interface EngineSoundRow {
  id: number
  title: string
  expandVideo?: { previewUrl?: string; time?: string }
}
