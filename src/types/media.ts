/** A picture that the server keeps. */
export interface StoredPicture {
  url: string
}

export interface VideoSource {
  /** Lines of the picture, such as 480 or 720. */
  clarity: number
  url: string
}

/** A photo in an album, with the post that it comes from. */
export interface AlbumPhoto {
  imageUrl: string
  preViewImageUrl?: string
  imageWidth: number
  imageHeight: number
  authorInfo?: { openId: string; name: string; avatarUrl: string }
  articleId: number
  type: string
}

export interface VideoFile {
  fileMD5: string
  fileSize: number
  fileName: string
}

/** Lets one video into the object store. */
export interface UploadPolicy {
  policy: string
  signature: string
  key: string
  ossAccessKeyId: string
  callback: string
}

export interface StoredVideo {
  videoId: number
  /** A picture of the video. */
  imageUrl: string
}

/** A picture that the rider adds to a form; stored once its status says success. */
export interface PictureEntry {
  /** While it uploads, a local address. */
  url?: string
  status: 'uploading' | 'success' | 'failed'
  message: string
}

/** A picture in a row that the rider puts in order; ids are unique within the row. */
export interface SortedPicture {
  id: number | string
  /** While it uploads, a local address. */
  url: string
  status: 'uploading' | 'success' | 'fail'
  text?: string
}
