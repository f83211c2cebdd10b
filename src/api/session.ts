import { openPage, showModal, stackRoutes, storage, topPage } from '@/runtime'
import { setLogout, store } from '@/store'
import { onLoginRefused } from './client'

export { setLogout as logout }

const loginPages = ['pages/common/login/login', 'pages/common/login/login-sms'] as const
let opening = false

/** Opens the login page, once however often it is asked for. */
export function startLogin() {
  console.log('开始登录流程')
  storage.set('token', '')
  const open = stackRoutes()
  if (opening || loginPages.some((route) => open.includes(route))) return
  opening = true
  openPage(loginPages[0])
    .catch(() => {}) // the runtime has said so
    .finally(() => (opening = false))
}

/**
 * A login by WeChat or by one tap closes its page half a second after a ban is told there. Without the
 * notice on the page below, a banned rider would never learn why he is logged out.
 */
async function tellBanned() {
  const page = topPage()
  const content = '由于违反用户协议，您已被封禁，如有疑问请联系客服'
  const read = await showModal({ title: '提示', content, showCancel: false }, page)
  if (!read && page?.state.leaving) await tellBanned()
}

onLoginRefused((code) => {
  if (store.isLogin) setLogout()
  if (code === 406) startLogin()
  else void tellBanned()
})
