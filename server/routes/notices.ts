import { on, paged } from '../core'
import { ago } from '../records'

const day = 86_400_000

on('GET common/getUnreadCount', ({ world, me }) => ({
  interactCount: world.interactions[me.openId] ?? 0,
  sysNotifyCount: world.notices.filter((n) => n.to === me.openId && !n.read).length,
}))

on('GET common/getSysNotifyList', ({ world, me, query }) => ({
  dataList: paged(
    world.notices.filter((n) => n.to === me.openId),
    query,
  ).map(({ title, content, days, previewImage = '', pathType, article, linkUrl = '' }) => ({
    title,
    content,
    time: ago(Date.now() - days * day),
    previewImage,
    pathType,
    linkUrl,
    articleType: article?.[0],
    articleId: article?.[1],
  })),
}))

on('GET common/readSysNotify', ({ world, me }) => {
  for (const notice of world.notices) notice.read ||= notice.to === me.openId
})

on('GET common/readInteract', ({ world, me }) => void (world.interactions[me.openId] = 0))
