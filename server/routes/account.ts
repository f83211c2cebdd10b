/*
 * Handles a rider's account from login and registration through profile edits to rewards and
 * deletion. Login finds or creates a rider and answers with his private record and a token; the
 * other handlers mostly work on me, the signed-in rider, and change that record in place. Both the
 * private record and the public profile are built on open, so a field added there becomes visible
 * to everybody.
 */
import { rewardKey } from '../../src/api/sign'
import { type Call, member, on, refuse } from '../core'
import type { Rider } from '../data/riders'
import { earn } from '../gold'
import { keepUpload } from '../media'
import { fansOf, motorCert, vehicle, type Viewer } from '../records'
import { issueToken } from '../token'
import type { World } from '../world'

/** What everybody may know. */
const open = (rider: Rider) => ({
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
})

/** The account record, for its owner only. */
const userInfo = (rider: Rider) => ({
  ...open(rider),
  phoneNumber: rider.phone?.replace(/^(...).*(....)$/, '$1****$2') ?? '',
  phoneLogin: !!rider.phone,
  wxLogin: !!rider.wechat,
  isOaCert: !!rider.realName,
  initStatus: rider.complete,
  type: rider.certType === 2 ? 3 : 1,
})

/** The public profile; the owner also sees his garage. */
function profile(world: World, rider: Rider, viewer: Viewer) {
  const { openId } = rider
  const likes = world.articles.reduce((sum, a) => sum + (a.by === openId ? a.likes : 0), 0)
  // Compares identity, so viewer must be the very object held in world.riders for the owner to see
  // his vehicles.
  const own = rider === viewer
  return {
    ...open(rider),
    age: rider.birthday ? new Date().getFullYear() - Number(rider.birthday.slice(0, 4)) : 0,
    ipAddress: rider.province,
    userCertRemark: ['', '优质摩托车创作者', '官方认证商家'][rider.certType ?? 0],
    interestList: rider.interests,
    motorCert: motorCert(world, openId),
    heedCount: [...world.heeds].filter((pair) => pair.startsWith(`${openId} `)).length,
    fansCount: fansOf(world, rider),
    likeCount: likes,
    isHeed: world.heeds.has(`${viewer?.openId} ${openId}`),
    motorCertInfoList: own
      ? world.garage.filter((v) => v.owner === openId).map((v) => vehicle(world, v))
      : [],
  }
}

/** Takes over the fields of the profile that were sent with a value. */
function edit(rider: Rider, fields: Record<string, any> = {}) {
  const { nickName, avatarUrl, bgImageUrl, gender, birthdayStr, remark } = fields
  // The name is checked before anything is assigned, so a refused edit leaves the record as it
  // was.
  if (nickName != null) {
    if (!String(nickName).trim()) refuse('昵称不能为空')
    rider.name = nickName
  }
  // Here and below, ?? passes over null and undefined alone, so an empty remark that is sent does
  // clear the old one.
  rider.avatarUrl = avatarUrl ?? rider.avatarUrl
  rider.background = bgImageUrl ?? rider.background
  rider.gender = gender ?? rider.gender
  rider.birthday = birthdayStr ?? rider.birthday
  rider.remark = remark ?? rider.remark
}

/**
 * Callers ignore the result and rely on refuse to end the call. The comparison is strict, so a
 * code sent as a number fails.
 */
const checkCode = (code: unknown) => code === '012345' || refuse('验证码错误，请重新输入')

on('POST user/sendVerifyCodeV2', ({ body }) => {
  // A missing phone becomes the text "undefined", which the pattern turns down.
  const phone = String(body?.phone)
  if (!/^1\d{10}$/.test(phone)) refuse('请输入正确的手机号')
  if (phone === '13800000007') refuse('该号码今日获取验证码的次数已达上限')
})

function findLogin({ world, body }: Call) {
  if (body.type !== 'PHONE') {
    // An unknown type gives an undefined name, which matches no rider, and the login is then
    // refused.
    const name = { UNIAPP: 'rider', WECHAT: 'wechat', APPLE: 'wechat' }[String(body.type)]
    return world.riders.find((r) => r.openId === name)
  }
  const { phoneNumber, code } = body.phoneLogin
  checkCode(code)
  // Deleted riders are found here too, so their number is not registered anew; the login handler
  // turns them away with 407.
  const known = world.riders.find((r) => r.phone === phoneNumber)
  if (known) return known

  // A number that nobody has is registered by its first login.
  const blank = world.riders.find((r) => r.openId === 'newcomer')!
  const name = `摩友${phoneNumber.slice(-4)}`
  // The copy is shallow: a list such as interests is still the one of "newcomer". Replace such
  // lists, as completeUserInfo does, and don't push to them.
  const rider = { ...blank, openId: `u${phoneNumber}`, phone: phoneNumber, name }
  world.riders.push(rider)
  return rider
}

on('POST user/LoginV2', (call) => {
  const rider = findLogin(call) ?? refuse('登录失败，请稍后再试')
  if (rider.state === 'deleted') refuse('该账号已注销', 407)
  return { ...userInfo(rider), token: issueToken(rider.openId) }
})

on('GET user/userInfo', ({ me }) => userInfo(me))

on('GET user/checkKeyStatus', ({ me }) => ({ initStatus: me.complete }))

on('GET common/getUserInfoV2', ({ world, viewer, query }) => {
  const rider = world.riders.find((r) => r.openId === query.openId)
  return profile(world, rider ?? refuse('该用户不存在', 404), viewer)
})

on('POST user/upUserInfo', ({ me, body }) => edit(me, body))

on('POST user/completeUserInfo', ({ world, me, body }) => {
  // Runs first, so that a refused name stops the request before interests or circles are touched.
  edit(me, body.user)
  if (body.interestList) me.interests = body.interestList
  for (const circleId of body.circleList ?? []) world.joined.add(`${me.openId} ${circleId}`)
  // Once true it stays true, even if the interests are emptied later.
  me.complete ||= !!(me.name && me.birthday && me.interests.length)
})

on(
  'POST user/uploadAvatar',
  member(async ({ body }) => {
    // Without a match the empty list leaves base64 undefined, the upload is skipped and the
    // request ends in the refusal below.
    const [, type, base64] = /^data:([\w/]+);base64,(.+)$/.exec(body.imageBase64) ?? []
    const url = base64 && (await keepUpload(new Blob([Buffer.from(base64, 'base64')], { type })))
    return url ? { url } : refuse('图片格式不支持')
  }),
)

on('POST user/bindPhone', ({ world, me, body }) => {
  checkCode(body.code)
  // Deleted accounts keep their row and phone, so their numbers still count as taken.
  if (world.riders.some((r) => r.phone === body.phone)) refuse('该手机号已被其他账号绑定')
  me.phone = body.phone
})

// void keeps the assigned value out of the answer.
on('POST user/bindWXLogin', ({ me }) => void (me.wechat = true))

// The row is just marked and stays in world.riders; login and the visitor list test this state.
on('DELETE user/delUser', ({ me }) => void (me.state = 'deleted'))

on('GET common/getUserHomeGold', ({ me }) => ({
  userLevel: me.level,
  gold: me.gold,
  isSignIn: !!me.signedIn,
}))

/** A share is rewarded when its key is right and not older than five minutes. */
on('GET user/addGold', ({ world, me, query }) => {
  // The last ten characters of the key are its time in seconds, and rewardKey builds the key again
  // from them for comparison.
  const time = Number(query.secKey?.slice(-10))
  if (query.secKey !== rewardKey(time)) refuse('参数错误')
  // The absolute value allows a clock that runs up to five minutes ahead as well.
  if (Math.abs(Date.now() / 1000 - time) > 300) refuse('请求已过期')
  // A missing count stands for 2, so the first such share makes it 3.
  if (query.select === 'SHARE_MOTOR_CP') me.matches = (me.matches ?? 2) + 1
  earn(world, me, '分享内容', 5)
  return { gold: 5 }
})

on('GET common/getUserSetting', ({ me }) => ({ motorCp: me.matching }))
on('GET common/closeUserCp', ({ me }) => void (me.matching = false))

/** The codes of the desktop site: "qr-good" waits, "qr-old" has expired, "qr-gone" has no login. */
on('GET user/qrCodeLoginBindUser', ({ me, query }) => {
  if (query.qrId === 'qr-good') return me.openId
  return query.qrId === 'qr-gone' ? null : refuse('二维码已过期，请刷新后重新扫描')
})
