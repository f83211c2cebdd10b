import type { CirclePost } from './content'

export interface ShortVideo extends CirclePost {
  /** Has no address while the server still works on the video. */
  videoInfo?: { videoUrl?: string; imageUrl?: string; width: number; height: number }
}
