import type { Activity, HomeConfig } from '@/types/app'
import type { Id } from '@/types/envelope'
import { get, getPath } from '../calls'

/** What the server decides about the app's own pages. */
export const appconfig = {
  getRecommendModel: getPath<void, ModelHint[]>('appconfig/getRecommendModel', []),
  getActivityInfo: get<{ activityId: Id }, Activity>('appconfig/getActivityInfo'),
  getHomeButtonAndTab: get<Version, HomeConfig>('appconfig/getHomeButtonAndTab', {}),
}

type Version = { versionNumber: number }

interface ModelHint {
  /** Where it is shown. */
  index: number
  modelName: string
}
