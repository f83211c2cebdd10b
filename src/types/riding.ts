import type { Id, Row } from './envelope'
import type { Position } from './place'

/** A riding point in a list. */
export interface MotorPointCard extends Row {
  pointId: number
  name: string
}

export interface MotorPointDetail extends MotorPointCard {
  /** Whether and how the rider may check in, 0 to 3. */
  signStatus: number
}

/** The base section of a point, which creates it. */
export interface PointBase {
  name: string
  pointClass: number
  pointType: number
  remark: string
  imageUrlList: string[]
  locationReq: object
}

export type PointQuery = Position & { pointId: Id }

/** A riding team in a list. */
export interface TeamData extends Row {
  teamId: number
  /** 1 sign-up open, 2 under way, 3 ended. */
  activityStatus: number
}

export interface TeamDetail extends Row {
  /** 1 the viewer may join, 2 full, 3 joined. */
  teamStatus: number
}

export type TeamQuery = Position & { teamId: Id }
