import { shareCard, webPage, type WechatCard } from './share'

/** Sends a page of the web site to a WeChat chat. */
export const shareToChat = ({ path, ...card }: Omit<WechatCard, 'href'> & { path: string }) =>
  shareCard({ ...card, href: webPage(path) }, 'WXSceneSession', '即将跳转至微信')
