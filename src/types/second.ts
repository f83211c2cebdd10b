import type { Id } from './envelope'

export interface SecondKey {
  secondId: Id
}

/** A used vehicle for sale. */
export interface SecondDetail {
  secondId: number
  /** 1 on sale, 2 under review, 3 review failed, 4 taken off sale. */
  secondStatus: number
}

export interface SecondForm {
  modelId: Id
  title: string
  price: number
}
