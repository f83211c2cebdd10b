/*
 * Makes codes under which lotteries and listings are shared, and turns a code back into a card. An
 * invitation card is looked up first; otherwise the code must have the form that setPassshare
 * builds for a SECOND listing.
 */
import { findArticle } from '../cards'
import { gone, on, refuse } from '../core'
import { codeFor, invitationCard } from '../invitations'

/** Short codes lead back to a listing; 39002 is refused one. */
on('GET motorShare/setPassshare', ({ world, viewer, query }) => {
  const { linkId, type } = query
  if (type === 'MOTOR_LOTTERY')
    return codeFor(world, linkId, viewer?.openId) ?? refuse('您还未参与此次抽奖')
  if (!findArticle(world, type, linkId) || linkId === '39002') refuse('该内容暂不支持分享')
  // Type SECOND with link 123 gives QvSEC0000123; the padding makes the seven digits that the
  // pattern in getPassshareInfo wants.
  return `Qv${type.slice(0, 3)}${linkId.padStart(7, '0')}`
})

on('GET motorShare/getPassshareInfo', ({ world, query }) => {
  const card = invitationCard(world, query.code)
  if (card) return card
  const sender = world.riders.find((r) => r.openId === 'lin')!
  const userInfo = { avatarUrl: sender.avatarUrl, nickName: sender.name }
  const id = /^QvSEC(\d{7})$/.exec(query.code)?.[1] ?? refuse('口令已失效')
  const listing = findArticle(world, 'SECOND', id) ?? gone()
  return {
    userInfo,
    articleId: listing.id,
    articleType: 'SECOND',
    imageUrl: listing.pictures[0],
    content: listing.title,
  }
})
