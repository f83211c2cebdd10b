// Riding teams as their own pages show them.
import { type Call, gone } from './core'
import type { Team } from './data/teams'
import { kilometres } from './distance'
import { author, marked, startOf, team } from './records'

/**
 * The id may come as text or number, '12' and 12 finding the same team. A missing id becomes NaN,
 * which equals no id, and ends in gone().
 */
export const findTeam = ({ world }: Call, id: unknown) =>
  world.teams.find((item) => item.id === Number(id)) ?? gone()

/**
 * Matched by name alone, so a destination that is no known point gives undefined and callers need
 * their own fallback.
 */
export const goalOf = ({ world }: Call, { to }: Team) =>
  world.points.find(({ name }) => name === to)

/**
 * Starting point for a team that has no place of its own.
 */
const gathering = { latitude: 30.2762, longitude: 120.1631 }
/**
 * 0.45 gives '450m' and 12.34 gives '12.3km'.
 */
const far = (km: number) => (km < 1 ? `${Math.round(km * 1000)}m` : `${km.toFixed(1)}km`)

interface From {
  latitude?: unknown
  longitude?: unknown
}

/** How far a place is, as the app shows it; nothing without a position. */
function reach(place: { latitude?: number; longitude?: number }, from: From) {
  // Query values arrive untyped. A missing one turns into NaN, which the test below treats like 0:
  // no position.
  const [lat, lng] = [Number(from.latitude), Number(from.longitude)]
  const km = kilometres({ lat: place.latitude, lng: place.longitude }, lat, lng)
  // Comparing with Infinity also turns away NaN. A distance of 12.5 km passes and gives a
  // distanceTime of 18, rounded down from 18.75.
  if (!(lat && lng && km < Infinity)) return { distanceStr: '', distanceTime: null }
  return { distanceStr: far(km), distanceTime: Math.floor(km * 1.5) }
}

/** Where it gathers and where it rides to. */
export function placesOf(call: Call, item: Team, from: From) {
  // A bare team shows names only, without coordinates or distances.
  if (item.bare)
    return {
      startLocation: { name: item.from },
      endLocation: { name: item.to, motorPointCard: {} },
    }
  // Spread into startLocation before latitude is set again as text; the other way round the number
  // would win.
  const start = item.place ?? gathering
  const goal = goalOf(call, item)
  const end = { latitude: goal?.lat ?? 30.31, longitude: goal?.lng ?? 120.08 }
  return {
    startLocation: {
      name: item.from,
      address: '环城北路 18 号',
      ...start,
      latitude: String(start.latitude),
      ...reach(start, from),
    },
    endLocation: {
      name: item.to,
      address: goal?.address ?? '',
      city: goal?.city ?? '杭州市',
      district: goal?.district ?? '临安区',
      pointId: goal?.id,
      ...end,
      ...reach(end, from),
      motorPointCard: {
        imageUrl: goal?.imageUrl ?? item.imageUrl,
        previewImageUrl: goal?.imageUrl ?? item.imageUrl,
        pointClass: goal?.pointClass ?? 0,
      },
    },
  }
}

/**
 * Stands in for an undefined limit only; a limit of 0 stays 0.
 */
export const limitOf = ({ limit = 20 }: Team) => limit

export function teamDetail(call: Call, item: Team) {
  const { world, viewer, query } = call
  const { id, title, imageUrl, members, activityStatus } = item
  // Membership outranks a full team: a member gets teamStatus 3. For others a limit of 20 gives 1
  // at 19 members and 2 at 20.
  const isMember = members.includes(viewer?.openId ?? '')
  const content = item.content ?? '慢慢骑，不掉队。\n路上有两次休息，各带一瓶水。'
  return {
    articleId: id,
    teamId: id,
    title,
    imageUrlList: [imageUrl, ...(item.pictures ?? [])].filter(Boolean),
    activityStatus,
    teamStatus: isMember ? 3 : members.length < limitOf(item) ? 1 : 2,
    groupId: world.groups.find((group) => group.team === id)?.id,
    startTimeStr: team(world, item).startTimeStr,
    isJoinMemberCount: members.length,
    isFavor: marked(world.favors, viewer, 'MOTOR_TEAM', id),
    author: author(world, item.by, viewer),
    memberList: members.flatMap((openId) => (openId === item.by ? [] : author(world, openId)!)),
    ...placesOf(call, item, query),
    motorTeamContextList: [
      { contextClass: 1, context: content },
      ...(item.pictures ?? []).map((context) => ({ contextClass: 2, context })),
    ],
  }
}

/** What the list filters leave, those that leave next first. */
export function chooseTeams(call: Call) {
  // A filter left out lets everything pass, but teams with activityStatus 4 or more are dropped
  // regardless. Order goes by activityStatus first and start time second.
  const { adcode = '', activityStatus, endTimeStamp, pointId } = call.body
  // Strips trailing pairs of zeros to get a prefix: '330100' becomes '3301', '330000' becomes
  // '33', while '331000' keeps '3310'.
  const area = String(adcode).replace(/(00)+$/, '')
  return call.world.teams
    .filter(
      (item) =>
        item.activityStatus < 4 &&
        (item.adcode ?? '330100').startsWith(area) &&
        (!activityStatus || item.activityStatus === activityStatus) &&
        (!endTimeStamp || startOf(item) <= endTimeStamp) &&
        (pointId === undefined || goalOf(call, item)?.id === pointId),
    )
    .toSorted((a, b) => a.activityStatus - b.activityStatus || startOf(a) - startOf(b))
}
