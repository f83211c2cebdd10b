/*
 * Handles the certification of riders and the statistics of what they published. `conditions`
 * gathers the requirements and the rider's progress, both for display and for the identity check
 * on submission. A successful identity check sets `me.realName`, which has to happen before a
 * certification can be submitted. `world.certifications` holds one record per rider, which a new
 * submission replaces.
 */
import { commentsOn, countComments } from '../cards'
import { type Call, on, refuse } from '../core'
import { knownIdCard, works } from '../data/certifications'
import { fansOf } from '../records'
import { nextId } from '../world'

const least = { minArticleCount: 5, minLevelCount: 1 }

const writtenBy = ({ world, me }: Call) =>
  world.articles.filter((a) => a.by === me.openId && a.status === 1)

function conditions(call: Call) {
  const { me } = call
  const written = writtenBy(call).filter((a) => a.pictures.length || a.videoId)
  // An entry in `works` overrides the real count. Otherwise only published articles with a picture
  // or video count, so plain text adds nothing to either number.
  const [pubArticleCount, pubLevelCount] = works[me.openId] ?? [
    written.length,
    written.filter((a) => a.level).length,
  ]
  return {
    ...least,
    pubArticleCount,
    pubLevelCount,
    idCardIsVerify: !!me.realName,
    phoneStatus: !!me.phone,
  }
}

on('GET user/getUserCertCondition', (call) => {
  const held = call.world.certifications[call.me.openId]
  return {
    ...conditions(call),
    isCert: !!held,
    userCertType: held?.type ?? Number(call.query.userCertType),
    userCertStatus: held?.status ?? 0,
    userCertClass: held?.class ?? 0,
    userCertName: held?.name ?? '',
    userCertId: held?.id ?? '',
    authImages: held?.images ?? [],
    businessRegister: held?.license ?? '',
    prompt: held?.prompt ?? '',
  }
})

on('POST user/submitUserCertInfo', (call) => {
  const { world, me, body } = call
  const { idCardIsVerify } = conditions(call)
  if (!idCardIsVerify) refuse('请先完成实名认证')
  // A resubmission keeps its id; an empty or non-numeric id becomes 0 or NaN and so draws a new
  // one.
  const id = Number(body.userCertId) || nextId(world)
  // The whole record is replaced, so a `prompt` from an earlier one disappears.
  world.certifications[me.openId] = {
    id,
    type: body.certType,
    status: 2,
    class: body.certClass,
    name: body.certName,
    images: body.authImages,
    license: body.businessRegister,
  }
  return { userCertId: id }
})

on('POST user/id2MetaVerify', ({ me, body }) => {
  const { name, number } = knownIdCard
  const belong = body.idCardName === name && body.idCardNum === number
  // A later failed check doesn't take back an earlier success, although the answer reports the
  // check just made.
  me.realName ||= belong
  return belong
})

/**
 * 9999 stays `9999`, while 12,345 becomes `1.2w`.
 */
const word = (count: number) => (count < 10_000 ? String(count) : `${(count / 10_000).toFixed(1)}w`)

on('GET common/getUserPubStatistics', (call) => {
  const { world, me } = call
  const written = writtenBy(call)
  const countOf = (kind: string) => word(written.filter((a) => a.type === kind).length)
  // Adds first and shortens last: two articles with 6,000 likes each give `1.2w`.
  const sum = (of: (a: (typeof written)[number]) => number) =>
    word(written.reduce((total, a) => total + of(a), 0))
  return {
    userInfo: { avatarUrl: me.avatarUrl, name: me.name },
    circleArticleCountStr: countOf('CIRCLE'),
    circleIssueCountStr: countOf('CIRCLE_ISSUE'),
    circleVideoCountStr: countOf('CIRCLE_VIDEO'),
    reviewCountStr: countOf('REVIEW'),
    likeCountStr: sum((a) => a.likes),
    fansCountStr: word(fansOf(world, me)),
    browseCountStr: sum((a) => a.views),
    commentCountStr: sum((a) => countComments(commentsOn(world, a.type, a.id))),
  }
})
