/*
 * Shares a point to a chat as a card: place and introduction as plain text, and the first cover,
 * if any, as picture.
 */
import { shareToChat } from '@/common/user_operate/share_to_chat'
import type { MotorPointDetail } from '@/types/point'
import { remarkText } from '../remark'

export const sharePoint = ({
  name,
  articleId,
  remark,
  masterImageList,
  motorLocation: { city = '', district = '' },
}: MotorPointDetail) =>
  shareToChat({
    title: `【${name}】我分享了一个摩托车打卡点`,
    summary: `位置：${city}${district}\n介绍：${remarkText(remark)}`,
    path: `point?id=${articleId}`,
    imageUrl: masterImageList?.[0],
  })
