// Records as the app receives them, made from the tables of the world.
import { mark } from './data/marks'
import type { Rider } from './data/riders'
import type { Vehicle } from './data/garage'
import type { Team } from './data/teams'
import type { World } from './world'

export type Viewer = Rider | undefined

const day = 86_400_000

/** A date as year-month-day, by the clocks in China. */
export const dateText = (at: number) => new Date(at + day / 3).toISOString().slice(0, 10)

/** A time as people say it. */
export function ago(at: number) {
  const minutes = Math.floor((Date.now() - at) / 60_000)
  if (minutes < 1) return '刚刚'
  if (minutes < 60) return `${minutes}分钟前`
  if (minutes < 24 * 60) return `${Math.floor(minutes / 60)}小时前`
  if (minutes < 7 * 24 * 60) return `${Math.floor(minutes / 1440)}天前`
  return dateText(at)
}

export function modelNames(world: World, modelId?: number) {
  const model = world.models.find((m) => m.id === modelId)
  const brand = world.brands.find((b) => b.id === model?.brandId)
  return {
    modelId: model?.id ?? 0,
    modelName: model?.name ?? '',
    brandName: brand?.name ?? '',
    brandLogo: brand?.logo ?? '',
  }
}

/** The owner's badge: his main certified vehicle. */
export function motorCert(world: World, openId: string) {
  const main = world.garage.find((v) => v.owner === openId && v.isMain && v.status === 1)
  return main && modelNames(world, main.modelId)
}

/** The short record of a rider beside what he wrote. */
export function author(world: World, openId: string, viewer?: Viewer) {
  const rider = world.riders.find((r) => r.openId === openId)
  if (!rider) return undefined
  return {
    openId,
    name: rider.name,
    avatarUrl: rider.avatarUrl,
    gender: rider.gender,
    userLevel: rider.level,
    userCertType: rider.certType ?? 0,
    motorCert: motorCert(world, openId),
    isHeed: rider.staff ? undefined : world.heeds.has(`${viewer?.openId} ${openId}`),
  }
}

/** Known once a vehicle is certified, or its owner has told it. */
export const frameNumber = ({ id, status, vin }: Vehicle) =>
  vin || (status === 1 ? `LQVRL4C1${String(id).padStart(9, '0')}` : '')

export function vehicle(world: World, own: Vehicle) {
  const { id, modelId, plate, status, isMain } = own
  const circle = world.circles.find((c) => c.modelId === modelId)
  const posts = world.articles.filter((a) => circle && a.circleId === circle.id)
  return {
    motorCertId: id,
    ...modelNames(world, modelId),
    preViewImageUrl: world.models.find((m) => m.id === modelId)?.imageUrl,
    registerNumber: plate,
    modelVin: frameNumber(own),
    status,
    prompt: own.prompt,
    isMaster: isMain,
    wechatGroupQrCode: circle?.group,
    circleId: circle?.id,
    circleMemberCount: circle?.members ?? 0,
    circleArticleCount: circle?.posts ?? 0,
    circleTopArticles: posts
      .slice(0, 5)
      .map(({ id, type, title, text }) => ({ id, type, title: title || text })),
  }
}

/** What a mark of the viewer says about one piece of content. */
export const marked = (set: Set<string>, viewer: Viewer, type: string, id: number | string) =>
  !!viewer && set.has(mark(viewer.openId, type, id))

export const fansOf = (world: World, { openId, fans }: Rider) =>
  fans + [...world.heeds].filter((pair) => pair.endsWith(` ${openId}`)).length

/** When a riding team leaves. */
export const startOf = ({ at, days, time = '07:30' }: Team) =>
  at ?? Date.parse(`${dateText(Date.now() + days * day)}T${time}+08:00`)

/** A riding team in a list. */
export function team(world: World, item: Team) {
  const start = startOf(item)
  return {
    teamId: item.id,
    title: item.title,
    preViewImageUrl: item.imageUrl,
    startTimeStr: `${dateText(start)} ${new Date(start + day / 3).toISOString().slice(11, 16)}`,
    startLocation: { locationName: item.from },
    endLocation: { locationName: item.to },
    author: author(world, item.by),
    activityStatus: item.activityStatus,
  }
}
