/*
 * Each login here sends one request through requestLogin, whatever proved who the rider is: an SMS
 * code, WeChat, Apple or the carrier. The answer counts only with code 200; then setLoginInfo
 * stores token and user. Failures surface differently: loginSMS rejects, loginWechat and
 * loginApple call the failure callback, and uniLogin shows a toast and resolves when the server
 * refuses.
 */
import { device } from '@/platform/info'
import { hideKeyboard } from '@/platform/keyboard'
import {
  appleLogin,
  oneTapFailed,
  univerify,
  wechatLogin,
  type Credentials,
} from '@/platform/login'
import { clientId } from '@/platform/push'
import { showLoading, showToast, tellMissing, topPage, type Page } from '@/runtime'
import { settings } from '@/settings'
import { setLogin } from '@/store'
import type { UserInfo } from '@/types/user'
import { post } from './calls'
import { user as userCalls } from './registries/user'

/**
 * The key travels as `type`, the value names the field that holds the credentials: 'PHONE' sends {
 * phoneLogin: { phoneNumber, code }, type: 'PHONE', ... }.
 */
const ways = {
  PHONE: 'phoneLogin',
  APPLE: 'appleLogin',
  UNIAPP: 'uniAppLogin',
  WECHAT: 'weChatLogin',
} as const

type LoggedIn = UserInfo & { token: string }
/**
 * With no empty value given, a 200 without data comes back as code 0, so whoever has checked for
 * 200 can read data.token.
 */
const sendLogin = post<object, LoggedIn>('user/LoginV2')

/**
 * Resolves with refusals too, so callers must check the code; it rejects only when the client
 * throws.
 */
async function requestLogin(type: keyof typeof ways, credentials: object) {
  const answer = await sendLogin({
    [ways[type]]: credentials,
    type,
    cid: clientId,
    deviceId: device.id,
    phoneModel: `${device.maker}=${device.model}`,
    version: device.versionName,
  })
  console.log('登录', type, answer.code, answer.data?.openId)
  return answer
}

/** Asks WeChat or Apple who the rider is. */
export async function getLoginAccessToken(provider: 'weixin' | 'apple'): Promise<Credentials> {
  const result = await (provider === 'weixin' ? wechatLogin() : appleLogin())
  // Thrown as it came, so that loginThrough can hand it to tellMissing.
  if (!result.ok) throw result
  return { accessToken: result.accessToken, openId: result.openId }
}

export function setLoginInfo(token: string, userInfo: UserInfo) {
  setLogin({ userInfo, token })
}

/** Resolves with the whole answer; rejects with it, or with false when nothing was sent. */
export async function loginSMS(phoneNumber: string, code: string) {
  // Only lengths are compared, the number's first: 10 characters with a full code ask for the
  // number, 11 with a 5-character code ask for the code.
  const isNumberComplete = phoneNumber.length === 11
  if (!isNumberComplete || code.length !== 6) {
    showToast(isNumberComplete ? '请输入正确的验证码' : '请输入正确的手机号')
    return Promise.reject(false)
  }
  hideKeyboard()
  const done = showLoading('登录中...')
  // The loading notice goes on rejection too, and a CallFailure then passes on to the caller.
  const answer = await requestLogin('PHONE', { phoneNumber, code }).finally(done)
  if (answer.code !== 200) return Promise.reject(answer)
  setLoginInfo(answer.data.token, answer.data)
  showToast('登录成功', { mask: true })
  return answer
}

async function requestProviderLogin(provider: 'weixin' | 'apple') {
  const credentials = await getLoginAccessToken(provider)
  const answer = await requestLogin(provider === 'weixin' ? 'WECHAT' : 'APPLE', credentials)
  if (answer.code !== 200) throw answer
  return answer.data
}

type Success = (user: UserInfo) => void
type Failure = (error: unknown) => void

async function loginThrough(provider: 'weixin' | 'apple', success: Success, failure?: Failure) {
  const done = showLoading('登录中...')
  let user: LoggedIn
  try {
    user = await requestProviderLogin(provider)
  } catch (error) {
    // A CallFailure has no code, so undefined is logged for it.
    console.log('登录失败', provider, (error as { code?: number }).code)
    done()
    if (!tellMissing(error)) showToast('登录失败')
    return failure?.(error)
  }
  // Stored before success runs, so the callback finds the login in place. Being outside the try,
  // an error thrown by success isn't reported as a failed login.
  setLoginInfo(user.token, user)
  done()
  showToast('登录成功')
  success(user)
}

export function loginWechat(success: Success, failure?: Failure) {
  return loginThrough('weixin', success, failure)
}

export function loginApple(success: Success, failure?: Failure) {
  return loginThrough('apple', success, failure)
}

const webPage = (page: string) => `https://${settings.webHost}/${page}.html`

/**
 * Built once when the module loads, so settings.webHost is read at that moment.
 */
const look = {
  fullScreen: false,
  authButton: {
    normalColor: '#ff6100',
    highlightColor: '#d35309',
    disabledColor: '#fd9559',
    borderRadius: '1px',
  },
  otherLoginButton: { visible: false },
  privacyTerms: {
    defaultCheckBoxState: false,
    checkBoxSize: 16,
    uncheckedImage: '/static/image/checkbox_icon_defaul2.png',
    checkedImage: '/static/image/checkbox_icon_selected2.png',
    textColor: '#BBBBBB',
    termsColor: '#ff6100',
    prefix: '我已阅读并同意',
    suffix: '并使用本机号码登录',
    privacyItems: [
      { title: 'Quorvel隐私政策', url: webPage('p1') },
      { title: 'Quorvel用户协议', url: webPage('p2') },
    ],
  },
}

/** Back to the page that asked for the login, a newcomer by way of his profile. */
export async function leaveLogin(page?: Page) {
  // A failed check becomes undefined and the page simply closes; only an explicit false leads to
  // the profile.
  const answer = await userCalls.getCheckKeyStatus().catch(() => undefined)
  if (answer?.data?.initStatus === false) await page?.replace('pages/common/login/edit-user-info')
  // The page stays for a moment, so that he reads that he is logged in.
  else setTimeout(() => page?.close(), 500)
}

/** The carrier's one-tap login, up to leaving the page that asked. */
export async function uniLogin() {
  // Taken before the first await, while the page that asked is still on top.
  const page = topPage()
  const carrier = await univerify.login(look)
  if (!carrier.ok) {
    if (carrier.code === oneTapFailed) showToast('登录失败')
    else tellMissing(carrier)
    return
  }
  const { accessToken, openId } = carrier
  const done = showLoading('登录中...')
  const { code, data } = await requestLogin('UNIAPP', { accessToken, openId }).finally(() => {
    done()
    univerify.close()
  })
  // A 200 without data shows as 登录失败0.
  if (code !== 200) return showToast(`登录失败${code}`)
  setLoginInfo(data.token, data)
  showToast('登录成功')
  await leaveLogin(page)
}
