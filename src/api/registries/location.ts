/*
 * Finds riders, teams and places around a position. Markers carry only an id and coordinates; the
 * ids then go as a bare JSON array to the matching list call, which answers the details.
 */
import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type { NearbyPlace, Position } from '@/types/place'
import type { NearbyRider, NearbyTeam } from '@/types/riding'
import { delBody, get, post, rows } from '../calls'

/** Riders, riding teams and places nearby. */
export const location = {
  getNearbyUserMarkers: get<MarkerQuery, Paged<UserMarker>>('location/getNearbyUserMarkers', rows),
  getNearbyUserListByOpenIds: post<string[], Riders>('location/getNearbyUserListByOpenIds', rows),
  getNearbyTeamMarkers: post<Position & Row, TeamMarkers>('location/getNearbyTeamMarkers', rows),
  getNearbyTeamListByIds: post<Id[], Paged<NearbyTeam>>('location/getNearbyTeamListByIds', rows),
  delUserShareLocation: delBody<object | void>('location/delUserShareLocation', null),
  getNearbyTeamAndUserCount: get<Position, NearbyCount>('location/getNearbyTeamAndUserCount'),
  getNearbyPoiListV2: get<PoiQuery, NearbyPlace[]>('location/getNearbyPoiListV2', []),
}

type MarkerQuery = Position & { adcode?: string }
/**
 * The openId is what getNearbyUserListByOpenIds takes.
 */
type UserMarker = { openId: string; lat: number; lon: number }
/**
 * Here teamId plays that part, for getNearbyTeamListByIds.
 */
type TeamMarkers = Paged<{ teamId: number; lat: number; lon: number }>
type Riders = Paged<NearbyRider>
/**
 * It holds no list, so an answer without data gets code 0, not counts of zero.
 */
type NearbyCount = { userCount: number; teamCount: number }

/** Searches around the target; distances count from the current place. */
type PoiQuery = PageQuery<{
  /**
   * Both pairs of coordinates are required, even where target and current place coincide.
   */
  targetLatitude: number
  targetLongitude: number
  currentLatitude: number | string
  currentLongitude: number | string
  key?: string
}>
