import TencentCloudChat from '@tencentcloud/chat'
import UploadPlugin from 'tim-upload-plugin'
import { settings } from '@/settings'
import type { MessagingClient } from '../messaging'

/** One client an application id, however often it is asked for. */
export function openLibrary(): MessagingClient {
  const chat = TencentCloudChat.create({ SDKAppID: Number(settings.messagingApp) })
  chat.setLogLevel(1)
  // Pictures travel through it.
  chat.registerPlugin({ 'tim-upload-plugin': UploadPlugin })
  // The library's types miss some options and leave most answers open.
  return chat as unknown as MessagingClient
}
