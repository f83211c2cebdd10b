import { findArticle } from '../cards'
import { gone, on, refuse } from '../core'
import { picture } from '../data/pictures'

/** Short codes lead back to a listing; 39002 is refused one. */
on('GET motorShare/setPassshare', ({ world, query }) => {
  const { linkId, type } = query
  if (!findArticle(world, type, linkId) || linkId === '39002') refuse('该内容暂不支持分享')
  return `Qv${type.slice(0, 3)}${linkId.padStart(7, '0')}`
})

/** The code of an invitation to a lottery. */
const lotteryCode = 'Ab12Cd34'

on('GET motorShare/getPassshareInfo', ({ world, query }) => {
  const sender = world.riders.find((r) => r.openId === 'lin')!
  const userInfo = { avatarUrl: sender.avatarUrl, nickName: sender.name }
  if (query.code === lotteryCode) {
    return { ...userInfo, articleId: 51, imageUrl: picture('g1'), price: 899 }
  }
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
