import { followLink } from '@/common/open_link'
import type { UserTask } from '@/types/user'

/** Opens the page of a task; false when it has none. */
export function openTaskLink({ taskPathType, taskPathUrl }: UserTask) {
  if (taskPathType !== 1 && taskPathType !== 2) return false
  followLink(taskPathUrl)
  return true
}
