import type { CircleLink, PlaceLink } from './card'
import type { ArticleData, Topic } from './content'
import type { Author } from './user'

export interface ShortVideo extends ArticleData {
  articleTitle?: string
  /** When it was published, as it is shown. */
  time?: string
  /** What the rider may do with it. */
  permissionList?: string[]
  topicTagList?: Topic[]
  linkCircle?: CircleLink & { master?: Author }
  location?: PlaceLink
  /** Has no address while the server still works on the video. */
  videoInfo?: { videoUrl?: string; imageUrl?: string; width: number; height: number }
}
