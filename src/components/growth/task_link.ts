import type { PageRoute } from '@/routes'
import { openRoute, parseRoute, switchTab } from '@/runtime'
import type { UserTask } from '@/types/user'

/** Opens where a task is done; false when it leads nowhere. */
export function openTaskLink({ taskPathType, taskPathUrl }: UserTask) {
  if (taskPathType !== 1 && taskPathType !== 2) return false
  const opened =
    taskPathType === 1
      ? openRoute(taskPathUrl)
      : switchTab(parseRoute(taskPathUrl).path as PageRoute)
  opened.catch((error: Error) => console.warn(error.message))
  return true
}
