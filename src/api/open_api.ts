import { setHeaderToken } from './client'
import {
  getLoginAccessToken,
  loginApple,
  loginSMS,
  loginWechat,
  setLoginInfo,
  uniLogin,
} from './login'
import * as areas from './registries'
import { logout, startLogin } from './session'

/** Logging in and out, and the server calls by area. */
export const $openApi = {
  startLogin,
  loginSMS,
  loginWechat,
  loginApple,
  uniLogin,
  getLoginAccessToken,
  setLoginInfo,
  setHeaderToken,
  logout,

  ...areas,
}
