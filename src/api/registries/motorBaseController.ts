/*
 * Fetches the upload policy for the video file described in the query.
 */
import type { UploadPolicy, VideoFile } from '@/types/media'
import { get } from '../calls'

export const motorBaseController = {
  getUploadUrl: get<VideoFile, UploadPolicy>('motorBaseController/getUploadUrl'),
}
