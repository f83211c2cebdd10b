import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type { NearbyPlace, Position } from '@/types/place'
import type { NearbyRider, NearbyTeam } from '@/types/riding'
import { delBody, get, post } from '../calls'

/** Riders, riding teams and places nearby. */
export const location = {
  getNearbyUserMarkers: get<MarkerQuery, Paged<UserMarker>>('location/getNearbyUserMarkers'),
  getNearbyUserListByOpenIds: post<string[], Riders>('location/getNearbyUserListByOpenIds'),
  getNearbyTeamMarkers: post<Position & Row, Paged<TeamMarker>>('location/getNearbyTeamMarkers'),
  getNearbyTeamListByIds: post<Id[], Paged<NearbyTeam>>('location/getNearbyTeamListByIds'),
  delUserShareLocation: delBody<object | void>('location/delUserShareLocation', 'optional'),
  getNearbyTeamAndUserCount: get<Position, NearbyCount>('location/getNearbyTeamAndUserCount'),
  getNearbyPoiListV2: get<PoiQuery, NearbyPlace[] | null>(
    'location/getNearbyPoiListV2',
    'optional',
  ),
}

type MarkerQuery = Position & { adcode?: string }
type UserMarker = { openId: string; lat: number; lon: number }
type TeamMarker = { teamId: number; lat: number; lon: number }
type Riders = Paged<NearbyRider>
type NearbyCount = { userCount: number; teamCount: number }

/** Searches around the target; distances count from the current place. */
type PoiQuery = PageQuery<{
  targetLatitude: number
  targetLongitude: number
  currentLatitude: number | string
  currentLongitude: number | string
  key?: string
}>
