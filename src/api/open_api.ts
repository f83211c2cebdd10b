import { setHeaderToken } from './client'
import {
  getLoginAccessToken,
  loginApple,
  loginSMS,
  loginWechat,
  setLoginInfo,
  uniLogin,
} from './login'
import { appconfig } from './registries/appconfig'
import { common } from './registries/common'
import { location } from './registries/location'
import { motorAddress } from './registries/motorAddress'
import { motorArticle } from './registries/motorArticle'
import { motorBaseController } from './registries/motorBaseController'
import { motorCircle } from './registries/motorCircle'
import { motorCircleManage } from './registries/motorCircleManage'
import { motorCommon } from './registries/motorCommon'
import { motorCoupon } from './registries/motorCoupon'
import { motorIssue } from './registries/motorIssue'
import { motorLib } from './registries/motorLib'
import { motorLottery } from './registries/motorLottery'
import { motorOrder } from './registries/motorOrder'
import { motorPoint } from './registries/motorPoint'
import { motorQuality } from './registries/motorQuality'
import { motorRoute } from './registries/motorRoute'
import { motorShopCar } from './registries/motorShopCar'
import { motorStore } from './registries/motorStore'
import { motorStoreOperate } from './registries/motorStoreOperate'
import { motorTeam } from './registries/motorTeam'
import { motorUser } from './registries/motorUser'
import { serviceShop } from './registries/serviceShop'
import { user } from './registries/user'
import { workOrder } from './registries/workOrder'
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

  appconfig,
  common,
  location,
  motorAddress,
  motorArticle,
  motorBaseController,
  motorCircle,
  motorCircleManage,
  motorCommon,
  motorCoupon,
  motorIssue,
  motorLib,
  motorLottery,
  motorOrder,
  motorPoint,
  motorQuality,
  motorRoute,
  motorShopCar,
  motorStore,
  motorStoreOperate,
  motorTeam,
  motorUser,
  serviceShop,
  user,
  workOrder,
}
