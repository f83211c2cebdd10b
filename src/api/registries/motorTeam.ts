/*
 * Publishes, finds, joins and leaves riding teams. A team is known by two ids: pubTeam answers a
 * teamId, joinTeam answers the groupId of its chat, and getTeamByGroupId leads from a groupId back
 * to the team or to null. getTeamList posts its filter but also writes page and size into the URL,
 * so both must be present in the query.
 */
import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type { Position } from '@/types/place'
import type {
  StoredTeam,
  TeamData,
  TeamDetail,
  TeamMapInfo,
  TeamQuery,
  TeamToPublish,
} from '@/types/riding'
import type { Author } from '@/types/user'
import { delPath, get, getPath, post, rows } from '../calls'

/**
 * Serves as a query and also as the answer of pubTeam, so that answer can be passed straight to
 * getEditTeam.
 */
type Key = { teamId: Id }

/** Riding teams. */
export const motorTeam = {
  getTeamDetailInfo: get<TeamQuery, TeamDetail>('motorTeam/getTeamDetailInfoV2'),
  getJoinMemberList: get<PageQuery<Key>, Paged<Author>>('motorTeam/getJoinMemberList', rows),
  pubTeam: post<TeamToPublish, Key>('motorTeam/pubTeam'),
  joinTeam: get<TeamQuery, { groupId: string }>('motorTeam/joinTeam'),
  getEditTeam: get<Key, StoredTeam>('motorTeam/getEditTeam'),
  getTeamList: post<PageQuery<Row>, TeamList>(
    'motorTeam/getTeamList?page={page}&size={size}',
    rows,
  ),
  getTeamByGroupId: getPath<Id, TeamData | null>('motorTeam/getTeamByGroupId?groupId={}', null),
  setTeamGroupBlockMsg: getPath<Mute>(
    'motorTeam/setTeamGroupBlockMsg?groupId={groupId}&blockMsg={blockMsg}',
    null,
  ),
  getMyTeam: get<PageQuery<{ select: string }>, Paged<TeamData>>('motorTeam/getMyTeam', rows),
  getTeamMapInfo: get<Key & Partial<Position>, TeamMapInfo>('motorTeam/getTeamMapInfo', {}),
  exitTeam: delPath<Id, { exitTeamFlag: boolean }>('motorTeam/exitTeam?teamId={}'),
}

/**
 * recommendAddress is optional and is itself a list, so check for absence and for emptiness before
 * taking the first city.
 */
type TeamList = Paged<TeamData, { recommendAddress?: { cityName: string; adcode: string }[] }>

/** 1 muted, 0 not. */
type Mute = { groupId: Id; blockMsg: number }
