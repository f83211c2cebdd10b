import { reactive, readonly } from 'vue'
import { setHeaderToken } from '@/api/client'
import { myTab } from '@/catalogue'
import { setBadge } from '@/platform/badge'
import { emit, setTabBadge, storage } from '@/runtime'
import type { Profile, UserInfo } from '@/types/user'

export interface PassShareCard {
  userInfo: { avatarUrl: string; nickName: string }
  articleId: number | string
  articleType: string
  imageUrl: string
  content: string
  show?: boolean
}

const nobody = {} as UserInfo
const noCounts = { imCount: 0, interactCount: 0, sysNotifyCount: 0 }
const noCard: PassShareCard = {
  userInfo: { avatarUrl: '', nickName: '' },
  articleId: 0,
  articleType: '',
  imageUrl: '',
  content: '',
  show: false,
}

const state = reactive({
  isLogin: false,
  userInfo: nobody,
  token: '',
  /** Messaging: 0 not connected, 1 connected, 2 connecting. */
  timStatus: 0,
  /** Always replaced as a whole. */
  unReadMessage: noCounts,
  passshare: noCard,
  /** Version ids chosen for comparison, newest first. */
  pkMotoIdList: [] as number[],
})

/** Login state and the few other values that many pages show; changed by the functions below. */
export const store = readonly(state) as Readonly<typeof state>

/** Without the token, which has a place of its own, in the phone's keystore. */
function keepUser({ token: _token, ...userInfo }: UserInfo & { token?: unknown }) {
  state.userInfo = userInfo
  storage.set('userInfo', userInfo)
}

export function init() {
  const userInfo = storage.get('userInfo')
  const token = storage.get('token')
  if (userInfo && token) Object.assign(state, { isLogin: true, userInfo, token })
  // Earlier versions kept the token in this record too.
  if (userInfo && 'token' in userInfo) keepUser(userInfo)
  const ids = storage.get('pkMotoIdList')
  if (ids?.length) state.pkMotoIdList = ids
  state.passshare = noCard
}

export function setLogin({ userInfo = nobody, token = '' } = {}) {
  const isOther = state.isLogin && state.userInfo.openId !== userInfo.openId
  if (isOther) setLogout()
  Object.assign(state, { isLogin: true, token })
  setHeaderToken(token)
  storage.set('token', token)
  keepUser(userInfo)
  console.log('设置登录成功：', userInfo.openId)
  emit('login')
}

export function setLogout() {
  Object.assign(state, { isLogin: false, userInfo: nobody, token: '', unReadMessage: noCounts })
  const own = ['userInfo', 'token', 'type', 'tim_token', 'SHOPPING_CART_COUNT'] as const
  for (const key of own) storage.remove(key)
  setHeaderToken('')
  setBadge(0)
  setTabBadge(myTab)
  // Last: who hears it may ask anew, as a guest.
  emit('logout')
}

export const refreshUserInfo = keepUser

const edited = ['nickName', 'avatarUrl', 'gender', 'birthdayStr', 'remark'] as const

/** Takes over what is given and not empty; kept in memory only. */
export function updateUserInfo(changes: Profile) {
  const given = edited.filter((field) => changes[field])
  state.userInfo = {
    ...state.userInfo,
    ...Object.fromEntries(given.map((field) => [field, changes[field]])),
  }
}

/** Servers may leave out a count of nothing. */
const setCount =
  (field: keyof typeof noCounts) =>
  (count = 0) => {
    state.unReadMessage = { ...state.unReadMessage, [field]: count }
  }
export const setImCount = setCount('imCount')
export const setInteractCount = setCount('interactCount')
export const setSysNotifyCount = setCount('sysNotifyCount')

export function setTimStatus(status: number) {
  state.timStatus = status
}

export function showPassshare(card: PassShareCard) {
  state.passshare = { ...card, show: true }
}

function keepPkList(ids: number[]) {
  state.pkMotoIdList = ids
  storage.set('pkMotoIdList', ids)
}

export function setPkMotoId(id: number) {
  if (!state.pkMotoIdList.includes(id)) keepPkList([id, ...state.pkMotoIdList])
}

export function delPkMotoId(id: number) {
  if (state.pkMotoIdList.includes(id))
    keepPkList(state.pkMotoIdList.filter((other) => other !== id))
}
