import { showModal } from '@/runtime'

/** Asked before the app hands over to WeChat. */
export const mayOpenWechat = () =>
  showModal({ title: '提示', content: '“Quorvel”想要打开“微信”，是否允许？' })
