import { computed, ref } from 'vue'
import { $openPage } from '@/common/open_page'
import { $permission } from '@/common/permission'
import { checkPermission } from '@/platform/permissions'
import { onShow, system, usePage } from '@/runtime'

const name = 'APP_NOTIFICATION_SETTINGS'

/** Whether to ask for notifications: until the rider allows them or closes the question. */
export function useNotifyPermission() {
  /** True until the phone has answered, so that the question doesn't flash. */
  const pushPermission = ref(true)
  const showOpenNotify = ref(true)
  const look = async () => (pushPermission.value = await checkPermission(name))
  if (usePage().shown) void look()
  // Also when the rider comes back from the system's settings.
  onShow(look)

  return {
    asks: computed(() => showOpenNotify.value && !pushPermission.value),
    close: () => (showOpenNotify.value = false),
    allow() {
      if (system.platform === 'android') $openPage.openPubPermission(name)
      else $permission.gotoAppPermissionSetting()
    },
  }
}
