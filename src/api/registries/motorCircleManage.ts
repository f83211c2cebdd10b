/*
 * Serves the circle owner's actions on posts and on the circle's fields. Callers use the property
 * names, and each value is a request function that a helper from calls builds once, as the module
 * loads.
 */
import type { CircleField, ManagedPost } from '@/types/circle'
import type { Id } from '@/types/envelope'
import { del, get, post, postQuery } from '../calls'

/** For the owners of circles. */
export const motorCircleManage = {
  setLevel: postQuery<ManagedPost>('motorCircleManage/setLevel', null),
  delLevel: del<ManagedPost>('motorCircleManage/delLevel', null),
  setTop: postQuery<ManagedPost>('motorCircleManage/setTop', null),
  delTop: del<ManagedPost>('motorCircleManage/delTop', null),
  setStatus2: postQuery('motorCircleManage/setStatus2', null),
  getCircleInfo: get<{ circleId: Id }, CircleField[]>('motorCircleManage/getCircleInfo', []),
  editCircleInfo: post<CircleEdit>('motorCircleManage/editCircleInfo?circleId={circleId}', null),
}

/**
 * One object carries one resKey with its resValue, so changing two fields takes two calls. The
 * name circleId must match the {circleId} placeholder in the path of editCircleInfo.
 */
type CircleEdit = { circleId: Id; resKey: string; resValue: string }
