import { scene } from './pictures'

export interface Circle {
  id: number
  name: string
  master: string
  imageUrl: string
  members: number
  /** The model whose riders meet here. */
  modelId?: number
}

export const circles: Circle[] = [
  { id: 1, name: '杭州骑行圈', master: 'rider', imageUrl: scene(3), members: 1500, modelId: 11 },
  { id: 2, name: '新手互助角', master: 'lin', imageUrl: scene(5), members: 0 },
  { id: 301, name: '云岭摩旅圈', master: 'club', imageUrl: scene(9), members: 8620 },
]
