/*
 * Shares to WeChat or through the system and opens mini programs. Each call goes through
 * `phoneOnly`, so callers get a Result instead of a rejection, and a browser never reaches the
 * plugins.
 */
import { missing, phoneOnly } from './phone_only'
import { wechat, type WechatMessage } from './wechat'

export const shareToWechat = (message: WechatMessage) =>
  phoneOnly({
    name: 'wechatShare',
    title: message.scene === 'WXSceneSession' ? '分享到微信' : '分享到朋友圈',
    run: () => wechat.share(message),
    sample: {},
  })

/**
 * A failure chosen in a development build answers -3 here, not the usual -1.
 */
export const launchMiniProgram = (id: string, path: string) =>
  phoneOnly({
    name: 'miniProgram',
    title: `打开微信小程序 ${path}`,
    run: () => wechat.launchMiniProgram({ id, path }),
    sample: {},
    failureCode: missing,
  })

/** The phone's own share sheet. */
export const shareBySystem = (content: { text: string; url: string }) =>
  phoneOnly({
    name: 'systemShare',
    title: `系统分享 ${content.text}`,
    run: async () => (await import('@capacitor/share')).Share.share(content),
    sample: {},
  })
