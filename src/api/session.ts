import { openPage, showModal, stackRoutes, storage, topPage } from '@/runtime'
import { setLogout } from '@/store'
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

async function tellBanned() {
  const page = topPage()
  const content = '由于违反用户协议，您已被封禁，如有疑问请联系客服'
  const read = await showModal({ title: '提示', content, showCancel: false }, page)
  // Its page may close before he has read it, as a login page does after the login.
  if (!read && page?.state.leaving) await tellBanned()
}

onLoginRefused((code) => {
  setLogout()
  if (code === 406) startLogin()
  else void tellBanned()
})
