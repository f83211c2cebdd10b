import type { CircleField, ManagedPost } from '@/types/circle'
import type { Id } from '@/types/envelope'
import { del, get, post, postQuery } from '../calls'

/** For the owners of circles. */
export const motorCircleManage = {
  setLevel: postQuery<ManagedPost>('motorCircleManage/setLevel'),
  delLevel: del<ManagedPost>('motorCircleManage/delLevel'),
  setTop: postQuery<ManagedPost>('motorCircleManage/setTop'),
  delTop: del<ManagedPost>('motorCircleManage/delTop'),
  setStatus2: postQuery('motorCircleManage/setStatus2'),
  getCircleInfo: get<{ circleId: Id }, CircleField[]>('motorCircleManage/getCircleInfo'),
  editCircleInfo: post<CircleEdit>('motorCircleManage/editCircleInfo?circleId={circleId}'),
}

type CircleEdit = { circleId: Id; resKey: string; resValue: string }
