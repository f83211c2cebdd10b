/*
 * Accepts new points and edits to existing ones, and approves both after a fixed wait. A new point
 * joins `world.points` at once with status 2, and a timer turns it to 1. An edit stays in the
 * closure of its timer, marked by a key in `world.pointEdits`, and reaches the point only when the
 * timer fires. The `sections` table ties each member of the request to its status field, its
 * filled test and its approval step, and both the edit and the status handlers work from it.
 */
import { type Call, on, refuse } from '../core'
import type { Point } from '../data/points'
import { kilometres } from '../distance'
import { findPoint, placeOf } from '../points'
import { nextId } from '../world'

/** ms */
const reviewTime = 60_000

/**
 * One separately edited part of a point. `status` is a field of the status answer and also, joined
 * to the point's id, the key of a pending edit. `name` must match the wording used in `missing`,
 * or approval won't strike it off.
 */
interface Section {
  status: string
  /** As the list of its builders names it. */
  name: string
  /**
   * Only the truth of the result counts, so a length or a number will do.
   */
  isFilled: (point: Point) => unknown
  /**
   * Runs when the timer fires, not during the request, so it can no longer refuse anything to the
   * rider.
   */
  approve: (point: Point, content: any) => void
}

/**
 * A point without a type counts as type 1, which is not a shop.
 */
const isShop = ({ type = 1 }: Point) => type > 1

/** By the name under which their content comes. */
const sections: Record<string, Section> = {
  motorPointEditBaseReq: {
    status: 'pointBaseStatus',
    name: '基础信息',
    // `pubPointBase` can't create a point without this part, so it counts as filled.
    isFilled: () => true,
    // `Object.assign` copies undefined values too, so an edit to `pointType` 1 clears an earlier
    // shop type.
    approve: (point, base) => Object.assign(point, baseOf(base)),
  },
  motorPointSummaryEditReq: {
    status: 'pointSummaryStatus',
    name: '骑行难度',
    // A level alone is not enough: while the name is still in `missing`, the section counts as
    // empty.
    isFilled: ({ level, missing }) => level && !missing.includes('骑行难度'),
    approve: (point, { pointLevel }) => (point.level = pointLevel),
  },
  motorPointShopInfoReq: {
    status: 'pointShopInfoStatus',
    name: '商家认证',
    isFilled: ({ shopCert, shop }) => shopCert || shop?.certImageUrl,
    approve(point, { startTime, endTime, phoneNumber, certImageUrl }) {
      // Replaces the whole shop record, so a value left out of the edit does not survive from the
      // earlier one.
      point.shop = { businessStatus: 1, startTime, endTime, phoneNumber, certImageUrl }
      point.shopCert = 1
    },
  },
  motorPointShopServiceReq: {
    status: 'pointShopServiceStatus',
    name: '服务项目',
    isFilled: ({ serviceList }) => serviceList.length,
    approve: (point, { motorPointServiceList }) => (point.serviceList = motorPointServiceList),
  },
  motorPointProjectReq: {
    status: 'pointProjectStatus',
    name: '体验项目',
    isFilled: ({ projectList }) => projectList.length,
    approve: (point, { motorPointProjectList }) => (point.projectList = motorPointProjectList),
  },
  motorPointFacilityReq: {
    status: 'pointFacilityStatus',
    name: '基础设施',
    isFilled: ({ facilityList }) => facilityList.length,
    approve: (point, { motorPointFacilityList }) => (point.facilityList = motorPointFacilityList),
  },
  motorPointImageReq: {
    status: 'pointImageStatus',
    name: '环境图片',
    isFilled: ({ missing }) => !missing.includes('环境图片'),
    approve({ photos }, { imageListShop, imageListEnv, imageListPaster }) {
      const added: [number, string[]][] = [
        [2, imageListShop],
        [3, imageListEnv],
        [10, imageListPaster],
      ]
      // New pictures are added behind the existing ones of their type. An empty list is skipped,
      // so it creates no entry for a type without pictures.
      for (const [type, addresses] of added)
        if (addresses.length) photos[type] = [...(photos[type] ?? []), ...addresses]
    },
  },
}

function baseOf({ name, remark, pointType, pointClass, locationReq, imageUrlList }: any) {
  // The comparison is negated so that a missing remark fails too: `undefined >= 6` is false, just
  // like a remark of five characters.
  if (!name || !(remark?.length >= 6) || !imageUrlList?.length) refuse('请完善打卡点信息')
  if (!locationReq?.latitude) refuse('请设置打卡点位置')
  return {
    name,
    remark,
    type: pointType > 1 ? pointType : undefined,
    pointClass,
    imageUrl: imageUrlList[0],
    address: locationReq.address ?? '',
    lat: Number(locationReq.latitude),
    lng: Number(locationReq.longitude),
    location: locationReq,
  }
}

on('POST point/pubPointBase', ({ world, me, body }) => {
  const base = baseOf(body)
  const far = (point: Point) => kilometres(point, base.lat, base.lng)
  // The form's base carries no city, `adcode` or district, so they are borrowed from the nearest
  // known point; on a tie the earlier one wins. Without a starting value `reduce` needs at least
  // one point in the world.
  const near = world.points.reduce((a, b) => (far(b) < far(a) ? b : a))
  // The four names in `missing` and the starting 20 belong together: each approved section adds
  // 20, so approving those four once gives 20 + 4 × 20 = 100.
  const point: Point = {
    ...base,
    id: nextId(world),
    city: near.city,
    adcode: near.adcode,
    district: near.district,
    by: me.openId,
    status: 2,
    photos: { 1: body.imageUrlList },
    builders: [{ by: me.openId, sections: [] }],
    projectList: [],
    facilityList: [],
    serviceList: [],
    missing: ['骑行难度', '体验项目', '基础设施', '环境图片'],
    complete: 20,
    shopCert: 0,
    isSticker: false,
    browseCount: 0,
    score: 0,
    signCount: 0,
    album: 0,
    visitors: 0,
    reviews: 0,
  }
  world.points.push(point)
  // `unref` lets the process exit while the approval is still waiting.
  setTimeout(() => (point.status = 1), reviewTime).unref()
  return { pointId: point.id }
})

on('POST point/editPoint', (call) => {
  const { world, me, body } = call
  const point = findPoint(call, body.pointId)
  // One request edits one section: the first, in the order of `sections`, whose member is present
  // in the body.
  const [member = '', section] = Object.entries(sections).find(([key]) => body[key]) ?? []
  if (!section) return refuse('请完善打卡点信息')
  const content = body[member]
  // Called for its checks alone. They have to refuse now, while there is still a request to
  // answer, because the same function runs again in the timer.
  if (section.status === 'pointBaseStatus') baseOf(content)
  // The key joins point and section, so different sections of a point can wait side by side, but
  // the same one can't be sent twice.
  const key = `${point.id} ${section.status}`
  if (world.pointEdits.has(key)) refuse('正在审核中，请勿重复提交')
  world.pointEdits.add(key)
  setTimeout(() => {
    world.pointEdits.delete(key)
    section.approve(point, content)
    // Keeps the full list under photo type 1, while `baseOf` takes just the first picture as the
    // cover.
    if (content.imageUrlList) point.photos[1] = content.imageUrlList
    point.builders.push({ by: me.openId, sections: [section.name] })
    point.missing = point.missing.filter((name) => name !== section.name)
    point.complete = Math.min(100, point.complete + 20)
  }, reviewTime).unref()
})

on('GET point/getEditPointStatus', (call) => {
  const point = findPoint(call, call.query.pointId)
  const statusOf = ({ status, isFilled }: Section) => {
    // A new point has no key in `pointEdits`, so its own status 2 is what shows the base section
    // as pending.
    const isNew = status === 'pointBaseStatus' && point.status === 2
    if (isNew || call.world.pointEdits.has(`${point.id} ${status}`)) return 2
    // 1 means filled and 0 empty. Pending was tested first, so a filled section with a waiting
    // edit still reads 2.
    return isFilled(point) ? 1 : 0
  }
  const rows = Object.values(sections).map((section) => [section.status, statusOf(section)])
  return { pointType: point.type ?? 1, ...Object.fromEntries(rows) }
})

/** One section of a point, for its editor. */
const stored = (path: string, section: (point: Point) => unknown) =>
  on(`GET point/${path}`, (call: Call) => section(findPoint(call, call.query.pointId)))

stored('getEditPointBase', (point) => {
  const { name, remark, pointClass, type = 1, photos, location } = point
  const imageUrlList = photos[1] ?? []
  // A point without a stored `location` gets one made by `placeOf`.
  const locationReq = location ?? placeOf(point)
  return { name, remark, pointClass, pointType: type, locationReq, imageUrlList }
})
stored('getEditPointSummary', ({ level }) => ({ pointLevel: level ?? 0 }))
stored('getEditPointProject', ({ projectList }) => ({ motorPointProjectList: projectList }))
stored('getEditPointFacility', ({ facilityList }) => ({ motorPointFacilityList: facilityList }))
stored('getEditPointShopService', ({ serviceList }) => ({ motorPointServiceList: serviceList }))
stored('getEditPointShopInfo', (point) => {
  if (!isShop(point)) refuse('非商家打卡点')
  // A shop that has not sent its details yet gets an empty object.
  return point.shop ?? {}
})
