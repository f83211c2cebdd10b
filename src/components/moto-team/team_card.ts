/*
 * Turns a team's details into the title, summary and image of a share card; undefined names or
 * times become empty text.
 */
import type { TeamDetail } from '@/types/riding'

export const teamCard = ({
  startTimeStr = '',
  startLocation,
  endLocation,
}: Pick<TeamDetail, 'startTimeStr' | 'startLocation' | 'endLocation'>) => ({
  title: `我发布了去${endLocation?.name ?? ''}的组队,快来加入吧！`,
  summary: `出发时间：${startTimeStr}\n集合点：${startLocation?.name ?? ''}`,
  imageUrl: endLocation?.motorPointCard?.previewImageUrl,
})
