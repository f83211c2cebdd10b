import { registerPlugin } from '@capacitor/core'
import { device } from './info'
import { phoneOnly } from './phone_only'
import { wechat } from './wechat'

/** The provider's proof for the server's login. */
export interface Credentials {
  accessToken: string
  openId: string
}

/** How the sheet of the carrier's one-tap login looks. */
interface UniverifyLook {
  fullScreen: boolean
  authButton: {
    normalColor: string
    highlightColor: string
    disabledColor: string
    borderRadius: string
  }
  otherLoginButton: { visible: boolean }
  privacyTerms: {
    defaultCheckBoxState: boolean
    checkBoxSize: number
    uncheckedImage: string
    checkedImage: string
    textColor: string
    termsColor: string
    prefix: string
    suffix: string
    privacyItems: { url: string; title: string }[]
  }
}

interface UniverifyPlugin {
  preLogin(): Promise<object>
  login(look: UniverifyLook): Promise<Credentials>
  close(): Promise<void>
}
const plugin = registerPlugin<UniverifyPlugin>('Univerify')

/** The carrier's code for a login that has failed; leaving its sheet brings another. */
export const oneTapFailed = 30002

/** The carrier's one-tap login. */
export const univerify = {
  preLogin: () =>
    phoneOnly({
      name: 'univerifyPreLogin',
      title: '',
      run: () => plugin.preLogin(),
      sample: {},
      // A browser opens the login page on the phone number, an iPhone on the one-tap screen.
      silent: device.platform === 'ios' ? 'success' : 'failure',
    }),
  login: (look: UniverifyLook) =>
    phoneOnly({
      name: 'univerify',
      title: '本机号码一键登录',
      run: () => plugin.login(look),
      sample: { accessToken: 'one-tap', openId: 'one-tap' },
      failureCode: oneTapFailed,
    }),
  close: () => void plugin.close().catch(() => {}),
}

export const wechatLogin = () =>
  phoneOnly<Credentials>({
    name: 'wechatLogin',
    title: '微信登录',
    run: () => wechat.login(),
    sample: { accessToken: 'wechat', openId: 'wechat' },
  })

export const appleLogin = () =>
  phoneOnly<Credentials>({
    name: 'appleLogin',
    title: '通过 Apple 登录',
    async run() {
      const { SignInWithApple } = await import('@capacitor-community/apple-sign-in')
      // Only browsers need an application's id and a place to return to.
      const { response } = await SignInWithApple.authorize({ clientId: '', redirectURI: '' })
      return { accessToken: response.identityToken, openId: response.user ?? '' }
    },
    sample: { accessToken: 'apple', openId: 'apple' },
  })
