// Riding points as lists, maps and their pages show them.
import { card, published } from './cards'
import { type Call, gone } from './core'
import type { Point } from './data/points'
import { kilometres } from './distance'
import { author, marked, team } from './records'

const kinds: Record<number, string> = { 2: 'SHOP', 3: 'MOTO_SHOP' }
/**
 * A missing type counts as 1, which has no entry in kinds and so gives POINT. The type filter in
 * choosePoints uses the same default.
 */
export const kindOf = ({ type }: Point) => kinds[type ?? 1] ?? 'POINT'

/** 330000 holds 330100, and 000000 everything. */
export const within = (adcode: string, area: string) =>
  adcode.startsWith(area.replace(/(00)+$/, ''))

type From = { latitude?: unknown; longitude?: unknown }

/** Infinity without a position, which comes as nothing, as an empty text, or as 0, 0. */
export function distance(point: Point, { latitude, longitude }: From) {
  // Number turns undefined into NaN and an empty text into 0. Both are falsy, so the next line
  // treats them like 0, 0.
  const [lat, lng] = [Number(latitude), Number(longitude)]
  return lat || lng ? kilometres(point, lat, lng) : Infinity
}

const distanceStr = (point: Point, from: From) => {
  const far = distance(point, from)
  // Written as a negated comparison so that NaN gives an empty text too, not just Infinity.
  if (!(far < Infinity)) return ''
  // 0.4567 becomes "457m" and 12.34 becomes "12.3km".
  return far < 1 ? `${Math.round(far * 1000)}m` : `${far.toFixed(1)}km`
}

/**
 * The id may come as text, so it is converted first. A lost point ends in gone() just like an
 * unknown id.
 */
export const findPoint = ({ world }: Call, id: unknown) =>
  world.points.find((point) => point.id === Number(id) && !point.lost) ?? gone()

/** One row of a list. */
export function pointCard(call: Call, point: Point, from: From = {}) {
  const { world, viewer } = call
  const { id, name, imageUrl, score, signCount, pointClass, projectList } = point
  const { shopCert, isSticker, city, district, status, verifyLog } = point
  return {
    pointId: id,
    name,
    imageUrl,
    previewImageUrl: imageUrl,
    score,
    signCount,
    pointClass,
    projectList,
    type: kindOf(point),
    shopCert,
    isSticker,
    city,
    district,
    distanceStr: distanceStr(point, from),
    isFavor: marked(world.favors, viewer, 'MOTOR_POINT', id),
    status,
    verifyLog,
  }
}

/**
 * "2,,5" gives [2, 5], and a missing or empty value gives an empty list, which choosePoints reads
 * as no restriction.
 */
const codes = (text: unknown) =>
  String(text || '')
    .split(',')
    .filter(Boolean)
    .map(Number)

/** What the filters leave, in the order that `select` asks for: 1 nearest, 2 best, 3 most visited. */
export function choosePoints({ world }: Call, filter: Record<string, any>, withLost = false) {
  const { keyword, isSticker, pointClass } = filter
  // The last fallback shrinks to an empty prefix in within, so every point matches it.
  const adcode = filter.adcode || filter.cityData?.adcode || '000000'
  const wanted = {
    type: codes(filter.pointType),
    level: codes(filter.pointLevel),
    service: codes(filter.pointShopService),
    project: codes(filter.pointProject),
    facility: codes(filter.pointFacility),
  }
  // All the asked codes must be there: [1, 4] keeps a point with [1, 2, 4] but not one with [1].
  // Type and level hold a single value per point, so for them one match among the asked codes is
  // enough.
  const has = (own: number[], asked: number[]) => asked.every((code) => own.includes(code))
  // filter makes a new array, so the sorts below leave the order of world.points alone.
  const rows = world.points.filter(
    (point) =>
      point.status === 1 &&
      (withLost || !point.lost) &&
      within(point.adcode, adcode) &&
      point.name.includes(keyword ?? '') &&
      (!pointClass || point.pointClass === Number(pointClass)) &&
      (!isSticker || point.isSticker) &&
      (!wanted.type.length || wanted.type.includes(point.type ?? 1)) &&
      (!wanted.level.length || wanted.level.includes(point.level ?? 0)) &&
      has(point.serviceList, wanted.service) &&
      has(point.projectList, wanted.project) &&
      has(point.facilityList, wanted.facility),
  )
  // Distances are worked out once per point, because a sort calls its comparison many times. The
  // rider's latitude and longitude come in the filter itself.
  const far = new Map(rows.map((point) => [point, distance(point, filter)]))
  // Without a position every distance is Infinity and nearest means nothing; the rows then fall
  // through to the order by score.
  const isPlaced = [...far.values()].some((km) => km < Infinity)
  if (Number(filter.select) === 3) return rows.sort((a, b) => b.signCount - a.signCount)
  // A missing or unknown select also lands here, so nearest first is the default once there is a
  // position.
  if (Number(filter.select) !== 2 && isPlaced)
    return rows.sort((a, b) => (far.get(a)! < far.get(b)! ? -1 : 1))
  return rows.sort((a, b) => b.score - a.score)
}

/** The posts that score a point, the newest first. */
export const scoresOf = ({ world }: Call, { id }: Point) =>
  published(world).filter((post) => post.point?.id === id)

const times = ['刚刚', '2小时前', '昨天', '3天前', '上周']

/** Check-ins of today stand before those of the last weeks. */
export function visits({ world }: Call, { id, visitors }: Point) {
  // A key is the rider's openId, a space and the point's id, the same form that signStatus looks
  // up. A Set keeps the order of insertion, so the latest check-in is last here and is turned to
  // the front below.
  const fresh = [...world.signIns].flatMap((key) => {
    const [openId, point] = key.split(' ')
    return Number(point) === id ? [openId!] : []
  })
  const riders = world.riders.filter(({ state, staff }) => !state && !staff)
  // Fills the list with riders counted from an offset that depends on the point's id, so a point
  // shows the same ones on each call. With 10 riders, id 7 and 5 visitors, the indexes are 7, 8,
  // 9, 0, 1; riders repeat once visitors exceeds their number.
  const before = Array.from(
    { length: visitors },
    (_, i) => riders[(id + i) % riders.length]!.openId,
  )
  // The index runs on across both groups: after two fresh check-ins the first older one has i = 2
  // and gets 12月18日 and 3天前. From i = 19 on the date stays at 12月1日.
  return [...fresh.toReversed(), ...before].map((openId, i) => ({
    ...author(world, openId)!,
    signInTime: i < fresh.length ? '今天' : `12月${Math.max(1, 20 - i)}日`,
    time: i < fresh.length ? times[0] : (times[1 + i] ?? `${i + 3}天前`),
  }))
}

/** The riders' photos: those of their scores, then those of other posts. */
export function albumOf(call: Call, point: Point) {
  const { world } = call
  const scored = scoresOf(call, point)
  const others = published(world).filter((post) => post.type === 'CIRCLE' && !post.point)
  // Skipping id % 40 of the other posts gives points different photos to fill up with: id 132101
  // skips 21.
  const photos = [...scored, ...others.slice(point.id % 40)].flatMap((post) =>
    post.pictures.map((imageUrl) => ({ post, imageUrl })),
  )
  // Photos of scores with an id above 900,000 raise the limit, so they don't push others out: an
  // album of 12 and two such photos allow 14.
  const added = scored.filter((post) => post.id > 900_000).flatMap(({ pictures }) => pictures)
  return photos.slice(0, point.album + added.length)
}

/**
 * The first builder alone gets type 1 and the fixed date; those after him count down from 12月19日.
 */
export const builds = ({ world }: Call, { builders }: Point) =>
  builders.map(({ by, sections }, i) => ({
    type: i ? 2 : 1,
    author: author(world, by),
    buildClassNameList: sections,
    time: i ? `12月${20 - i}日` : '11月2日',
  }))

export function buildSummary(call: Call, point: Point) {
  const pointBuildList = builds(call, point)
  return {
    pointBuildList,
    completeRate: point.complete,
    buildUserCount: pointBuildList.length,
    lastClassNameList: point.missing,
  }
}

export function pointBody(point: Point, from: From) {
  // Kept as a number because distanceTime needs it: 25 km gives 40, and no position gives
  // undefined.
  const far = distance(point, from)
  return {
    name: point.name,
    remark: point.remark,
    pointClass: point.pointClass,
    pointLevel: point.level,
    pointType: point.type ?? 1,
    motorLocationPlus: {
      ...placeOf(point),
      weather: point.weather,
      temperature: point.temperature,
    },
    distanceStr: distanceStr(point, from),
    distanceTime: far < Infinity ? Math.round(far * 1.6) : undefined,
    shopInfo: point.shop,
    facilityList: point.facilityList,
    projectList: point.projectList,
    serviceList: point.serviceList,
    shopCert: point.shopCert,
  }
}

export const placeOf = ({ id, name, address, city, district, lat, lng }: Point) => ({
  locationId: id + 1_000_000,
  name,
  address,
  city,
  district,
  // Some rows hold them as text.
  latitude: id % 2 ? String(lat ?? '') : lat,
  longitude: lng,
})

/** 0 the rider may check in, 1 he has done so today, 2 he is too far away. */
export function signStatus({ world, viewer }: Call, point: Point, from: From) {
  // This comes before the distance, so a rider who has checked in today gets 1 even when he is far
  // away.
  if (viewer && world.signIns.has(`${viewer.openId} ${point.id}`)) return 1
  const far = distance(point, from)
  // An unknown position does not block the check-in: Infinity gives 0, as does a distance of
  // exactly 1 km.
  return far < Infinity && far > 1 ? 2 : 0
}

export function pointDetail(call: Call, point: Point, from: From) {
  const { world, viewer } = call
  // The rank is the place by browseCount among points with the same adcode. indexOf compares
  // identity, so point must be the object from world.points and not a copy.
  const ranked = world.points
    .filter(({ adcode }) => adcode === point.adcode)
    .toSorted((a, b) => b.browseCount - a.browseCount)
  const place = point.id === 132_101 ? 3 : ranked.indexOf(point) + 1
  const body = pointBody(point, from)
  // Object keys are text, so they are turned back into numbers; integer keys come in ascending
  // order.
  const classes = Object.keys(point.photos).map(Number)
  // A team is tied to a point by the name of its destination, not by an id, so renaming a point
  // detaches its teams.
  const teams = world.teams.filter((item) => item.to === point.name && item.activityStatus === 1)
  return {
    ...pointCard(call, point, from),
    articleId: point.id,
    locationId: point.id + 1_000_000,
    pointType: point.type ?? 1,
    remark: point.remark,
    scoreCount: scoresOf(call, point).length,
    shopInfo: point.shop,
    isEdit: Boolean(viewer) && !point.shopCert,
    motorLocation: placeOf(point),
    distanceTime: body.distanceTime,
    pointRankInfo: {
      rankValue: place <= 10 && point.score ? place : null,
      province: { 33: '浙江', 51: '四川', 31: '上海' }[point.adcode.slice(0, 2)] ?? '福建',
      adcode: `${point.adcode.slice(0, 2)}0000`,
    },
    author: point.by && author(world, point.by),
    signStatus: signStatus(call, point, from),
    masterImageList: point.photos[1] ?? [],
    imageClassList: classes,
    signInUserList: visits(call, point).slice(0, 10),
    nearbyTeamList: teams.slice(0, 4).map((item) => team(world, item)),
    pointScoreList: scoresOf(call, point)
      .slice(0, 3)
      .map((post) => card(world, post, viewer)),
    pointBuildSummary: point.shopCert ? undefined : buildSummary(call, point),
    pointBodyDetail: body,
  }
}
