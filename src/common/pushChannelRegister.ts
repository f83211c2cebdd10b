import { device } from '@/platform/info'
import { pushChannelRegister } from '@/platform/push'

/** The push server names these channels as they stand, the last one with its blank. */
const channels = [
  { id: 'message', name: '聊天消息', brand: 'oppo' },
  { id: 'push-system', name: '系统消息', brand: 'oppo' },
  { id: 'push-article ', name: '文章推送', brand: 'oppo' },
]

export function pushChannelRegisterInit() {
  for (const { id, name, brand } of channels) {
    if (device.brand !== brand) continue
    pushChannelRegister({
      channelId: id,
      channelName: name,
      channelDesc: '新信息提示',
      channelImportance: 4,
    }).then(
      () => console.log('push channel', id),
      (error) => console.log('push channel', id, error),
    )
  }
}
