import type { CircleField, ManagedPost } from '@/types/circle'
import type { Id } from '@/types/envelope'
import { del, get, post, postQuery } from '../calls'

/** For the owners of circles. */
export const motorCircleManage = {
  setLevel: postQuery<ManagedPost>('motorCircleManage/setLevel', 'optional'),
  delLevel: del<ManagedPost>('motorCircleManage/delLevel', 'optional'),
  setTop: postQuery<ManagedPost>('motorCircleManage/setTop', 'optional'),
  delTop: del<ManagedPost>('motorCircleManage/delTop', 'optional'),
  setStatus2: postQuery('motorCircleManage/setStatus2', 'optional'),
  getCircleInfo: get<{ circleId: Id }, CircleField[]>('motorCircleManage/getCircleInfo', []),
  editCircleInfo: post<CircleEdit>(
    'motorCircleManage/editCircleInfo?circleId={circleId}',
    'optional',
  ),
}

type CircleEdit = { circleId: Id; resKey: string; resValue: string }
