import { registerPlugin } from '@capacitor/core'
import type { Credentials } from './login'

export interface WechatMessage {
  /** Chat or moments. */
  scene: 'WXSceneSession' | 'WXSceneTimeline'
  type: 'page' | 'picture'
  title?: string
  summary?: string
  /** Address of the page. */
  href?: string
  /** Address of the card's small picture, or of the picture itself. */
  imageUrl?: string
}

interface WechatPlugin {
  login(): Promise<Credentials>
  share(message: WechatMessage): Promise<object>
  launchMiniProgram(program: { id: string; path: string }): Promise<object>
}

export const wechat = registerPlugin<WechatPlugin>('Wechat')
