import type { CircleField, CirclePost } from '@/types/circle'
import type { Id } from '@/types/envelope'
import { del, get, post, postQuery } from '../calls'

/** For the owners of circles. */
export const motorCircleManage = {
  setLevel: postQuery<CirclePost>('motorCircleManage/setLevel'),
  delLevel: del<CirclePost>('motorCircleManage/delLevel'),
  setTop: postQuery<CirclePost>('motorCircleManage/setTop'),
  delTop: del<CirclePost>('motorCircleManage/delTop'),
  setStatus2: postQuery('motorCircleManage/setStatus2'),
  getCircleInfo: get<{ circleId: Id }, CircleField[]>('motorCircleManage/getCircleInfo'),
  editCircleInfo: post<CircleEdit>('motorCircleManage/editCircleInfo?circleId={circleId}'),
}

type CircleEdit = { circleId: Id; resKey: string; resValue: string }
