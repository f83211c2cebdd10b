/*
 * Lists, ranks, publishes and edits riding points, and reads their photos, scores and sign-ins.
 * pubPointBase answers a pointId, and the getEditPoint calls each read one part of a point by that
 * key: base, summary, projects, facilities, services and shop data. editPoint then posts the id
 * together with the changed fields. Keys are the callers' names and often differ from the paths,
 * and getMotoPointUserRank and getPointUserRank share one path, so a change to that path must be
 * made in both entries.
 */
import type { ContentCard } from '@/types/card'
import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type { AlbumPhoto } from '@/types/media'
import type { Position } from '@/types/place'
import type {
  CheckIn,
  MotorPointDetail,
  PointBody,
  PointBuild,
  PointBuildSummary,
  PointPhoto,
  PointScore,
  PointSignIn,
} from '@/types/point'
import type {
  CityRiding,
  MotorPointCard,
  PlayTypeHome,
  PointBase,
  PointQuery,
  RankedRegion,
  RankedRider,
} from '@/types/riding'
import type { Author } from '@/types/user'
import { get, getSigned, post, postQuery, rows } from '../calls'

/**
 * Used alone, inside PageQuery for a point's paged lists, and joined with Row where a form is
 * posted, so the id always travels under the name pointId.
 */
type Key = { pointId: Id }
/**
 * The filtered list, the favourites, the user's own points and the play ranking share this page
 * type, so a change to the card type reaches all four.
 */
type Points = Paged<MotorPointCard>
/**
 * getMotoPointImageDetail joins this with Key and so needs both select and pointId;
 * getMyBuildPointList and getGoPlayRegionRank take it as it is.
 */
type Select = PageQuery<{ select: string }>

/** Riding points. */
export const motorPoint = {
  getPointList2City: get('point/getPointList2City', null),
  getLinkPointList: get('point/getLinkPointList', null),
  getMotorPointDetail: getSigned<PointQuery, MotorPointDetail>('point/pointDetailV3'),
  setMotorPointSignIn: postQuery<PointQuery, CheckIn>('point/setPointSignIn'),
  getMarkers: post<PageQuery<Row>, Paged<Marker>>('point/getMarkers', rows),
  getPointList: post<PageQuery<Row>, Points>('point/pointList', rows),
  pubPointBase: post<PointBase, { pointId: number }>('point/pubPointBase'),
  editPoint: post<Key & Row>('point/editPoint', null),
  getEditPointStatus: get<Key, Record<string, number>>('point/getEditPointStatus', {}),
  getPointBuildDetail: get<Key, PointBuild[]>('point/pointBuildDetail', []),
  getPointBuildSummary: get<Key, PointBuildSummary>('point/pointBuildSummary', {}),
  getMotoPointSignInList: get<PageQuery<Key>, Paged<PointSignIn>>('point/getPointSignInList', rows),
  getMotoPointUserRank: get('point/getPointUserRank', null),
  setMotopubPointScore: post<Key & Row, { articleId: number }>('point/pubPointScore'),
  getMotoPointScoreList: get<PageQuery<Key>, Paged<PointScore>>('point/getPointScoreList', rows),
  getEditPointBase: get<Key, PointBase>('point/getEditPointBase'),
  getEditPointSummary: get<Key, { pointLevel?: number }>('point/getEditPointSummary', {}),
  getEditPointProject: get<Key, Projects>('point/getEditPointProject', {}),
  getEditPointFacility: get<Key, Facilities>('point/getEditPointFacility', {}),
  getEditPointShopService: get<Key, Services>('point/getEditPointShopService', {}),
  getEditPointShopInfo: get<Key, Row>('point/getEditPointShopInfo', {}),
  getMotoPointImageDetail: get<Select & Key, Paged<ClassPhoto>>('point/pointImageDetail', rows),
  getMotoPointPreImageList: get<Key, PointPhoto[]>('point/pointPreImageList', []),
  getPointUserRank: get('point/getPointUserRank', null),
  getPointRank: get('point/getPointRank', null),
  getFavorPointList: get<PageQuery, Points>('point/getFavorPointList', rows),
  getPointListByIdList: post<Id[], MotorPointCard[]>('point/pointListByIdList', []),
  getPointBodyDetail: getSigned<PointQuery, PointBody>('point/getPointBodyDetailV2'),
  getMyBuildPointList: get<Select, Points>('point/getMyBuildPointList', rows),
  searchPointByKeyword: get('point/searchPointByKeyword', null),
  getGoPlayPointRank: get<PageQuery<Row>, Points>('point/getGoPlayPointRank', rows),
  getGoPlayUserRank: get<PageQuery<Row>, DatedRank>('point/getGoPlayUserRank', rows),
  getGoPlayRegionRank: get<Select, Paged<RankedRegion>>('point/getGoPlayRegionRank', rows),
  getAlbumByPoint: get<PageQuery<Key>, Album>('point/getAlbumByPoint', rows),
  getLinkPointListV2: get<PointQuery, MotorPointCard[]>('point/getLinkPointListV2', []),
  getArticleByPoint: get<Key, ContentCard[]>('point/getArticleByPoint', []),
  getPointList2CityV2: get<InCity, CityRiding>('point/getPointList2CityV2', {}),
  getGoPlayClassHome: get<PlayType, PlayTypeHome>('point/getGoPlayClassHome', {}),
}

/**
 * The position may be partly or wholly absent, but adcode must be given. More defaults to unknown
 * because a type joined with unknown stays as it was, so a bare InCity adds no further fields.
 */
type InCity<More = unknown> = Partial<Position> & { adcode: string } & More
/**
 * Expands to adcode and pointClass as required fields, with the position still optional.
 */
type PlayType = InCity<{ pointClass: number }>
/**
 * total stands beside the rows and may be missing, so don't rely on it alone to decide whether
 * another page exists.
 */
type Album = Paged<AlbumPhoto, { total?: number }>
/**
 * updateTimeStr is text and optional; leave the date out when it is absent.
 */
type DatedRank = Paged<RankedRider, { updateTimeStr?: string }>

/** Codes, as the constant tables name them. */
type Projects = { motorPointProjectList?: number[] }
/**
 * The call passes {} as second argument, which fits because the list is optional. Readers must
 * treat a missing list like an empty one.
 */
type Facilities = { motorPointFacilityList?: number[] }
type Services = { motorPointServiceList?: number[] }

/**
 * A smaller shape than the cards of getPointList. Its number is called pid, so a marker can't be
 * passed as it stands to calls that want a Key with pointId.
 */
interface Marker {
  pid: number
  lat: number
  lon: number
  type: number
}

/**
 * A photo row for getMotoPointImageDetail. imageUrl is there in each row, but author may be
 * missing, so guard before reading a name or a portrait.
 */
interface ClassPhoto {
  imageUrl: string
  author?: Author
}
