import { followLink } from '@/common/open_link'
import type { UserTask } from '@/types/user'

/** Opens where a task is done; false when it leads nowhere. */
export function openTaskLink({ taskPathType, taskPathUrl }: UserTask) {
  if (taskPathType !== 1 && taskPathType !== 2) return false
  followLink(taskPathUrl)
  return true
}
