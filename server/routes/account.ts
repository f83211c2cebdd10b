import { on, refuse } from '../core'
import type { Rider } from '../data/riders'
import { issueToken } from '../token'

export const userInfo = (rider: Rider) => ({
  openId: rider.openId,
  uuid: rider.openId,
  nickName: rider.name,
  avatarUrl: rider.avatarUrl,
  bgImageUrl: rider.background,
  gender: rider.gender,
  birthdayStr: rider.birthday,
  remark: rider.remark,
  userLevel: rider.level,
  userCertType: rider.certType ?? 0,
  phoneLogin: !!rider.phone,
  wxLogin: !!rider.wechat,
  initStatus: rider.complete,
})

on('POST user/sendVerifyCodeV2', ({ body }) => {
  const phone = String(body?.phone)
  if (!/^1\d{10}$/.test(phone)) refuse('请输入正确的手机号')
  if (phone === '13800000007') refuse('该号码今日获取验证码次数已达上限')
  return null
})

on('POST user/LoginV2', ({ world, body }) => {
  const { phoneNumber, code } = body.phoneLogin ?? {}
  if (body.type === 'PHONE' && code !== '012345') refuse('验证码错误，请重新输入')

  const who = { PHONE: '', UNIAPP: 'rider', WECHAT: 'wechat', APPLE: 'wechat' }[String(body.type)]
  const rider = world.riders.find((r) => (who ? r.openId === who : r.phone === phoneNumber))
  if (!rider) return refuse('该手机号尚未注册')
  if (rider.state === 'deleted') refuse('该账号已注销', 407)
  return { ...userInfo(rider), token: issueToken(rider.openId) }
})

on('GET user/userInfo', ({ me }) => userInfo(me))

on('GET user/checkKeyStatus', ({ me }) => ({ initStatus: me.complete }))
