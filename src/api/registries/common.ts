/*
 * Ties each call to its path, its method and the value that stands for missing data. Calls given
 * null or [] succeed without data, while the others then come back with code 0.
 */
import type { ContentCard } from '@/types/card'
import type { RiderMatch } from '@/types/circle'
import type { Id } from '@/types/envelope'
import type { Position } from '@/types/place'
import { get, getSigned, postSigned } from '../calls'

/** Rider matching, pinned comments, preview cards and reading of licences. */
export const common = {
  getUserCp: get<Position & { myOpenId: string }, RiderMatch>('common/getUserCp'),
  getUserCpRandomAvatar: get<void, string[]>('common/getUserCpRandomAvatar', []),
  getCheckUserCp: get('common/checkUserCp', null),
  getPreviewCardByArticle: postSigned<Wanted, ContentCard[]>('common/getPreviewCardByArticle', []),
  cancelTopComment: getSigned<{ commentId: Id }>('common/cancelTopComment', null),
  setTopComment: getSigned<{ commentId: Id }>('common/setTopComment', null),
  getDrivingLicenseOcr: getSigned<{ imageUrl: string }, License>('common/getDrivingLicenseOcr'),
}

/**
 * Goes as the JSON body; timestamp and signature stand in the query.
 */
interface Wanted {
  articleIds: { articleId: Id; type: string }[]
}

/**
 * No field is optional, so nothing can stand for a missing record.
 */
interface License {
  /** The frame number. */
  modelVin: string
  registerNumber: string
}
