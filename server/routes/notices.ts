/*
 * Serves unread counts, system and activity notices, published content and interactions, and marks
 * notices or interactions as read. Lists are cut by paged before their rows are shaped, except the
 * content list, whose extra last row must exist before paging.
 */
import { published } from '../cards'
import { on, paged } from '../core'
import { interaction, received } from '../interactions'
import { ago, author } from '../records'
import type { World } from '../world'
import { release } from './own'

const day = 86_400_000

on('GET common/getUnreadCount', ({ world, me }) => ({
  interactCount: world.interactions.filter((n) => n.to === me.openId && !n.read).length,
  sysNotifyCount: world.notices.filter((n) => n.to === me.openId && !n.read).length,
}))

type Notice = Pick<
  World['notices'][number],
  'title' | 'content' | 'days' | 'previewImage' | 'pathType' | 'article' | 'linkUrl'
>

/**
 * days is an age, so 2 gives the time two days before now; a notice without an article sends
 * neither its type nor its id.
 */
const notifyItem = ({ days, article, previewImage = '', linkUrl = '', ...notice }: Notice) => ({
  title: notice.title,
  content: notice.content,
  time: ago(Date.now() - days * day),
  previewImage,
  pathType: notice.pathType,
  linkUrl,
  articleType: article?.[0],
  articleId: article?.[1],
})

on('GET common/getSysNotifyList', ({ world, me, query }) => ({
  dataList: paged(
    world.notices.filter((n) => n.to === me.openId),
    query,
  ).map(notifyItem),
}))

on('GET common/getActivityNotifyList', ({ world, me, query }) => ({
  dataList: paged(me.complete ? world.activityNotices : [], query).map((notice) => ({
    ...notifyItem(notice),
    author: author(world, 'club'),
  })),
}))

/** Contents that everybody was told of: exactly one page of them, the last one gone by now. */
on('GET common/getNotifyList', ({ world, me, query }) => {
  const told = me.complete ? published(world).filter((a) => a.type.startsWith('ARTICLE')) : []
  const rows = told.slice(0, 9).map((article) => release(world, article))
  // Nine rows and this copy of the first make ten; with no rows there is nothing to copy and the
  // list stays empty.
  if (rows[0]) rows.push({ ...rows[0], id: 1, title: '已经下线的活动回顾' })
  return { releaseList: paged(rows, query) }
})

on('GET common/readSysNotify', ({ world, me }) => {
  // ||= keeps notices that are already read and leaves other riders' unread ones falsy.
  for (const notice of world.notices) notice.read ||= notice.to === me.openId
})

on('GET common/getInteractList', (call) => ({
  dataList: paged(received(call), call.query).map((item) => interaction(call, item)),
}))

on('GET common/readInteract', (call) => {
  // Marks all that received gives, not just the page last shown.
  for (const item of received(call)) item.read = true
})
