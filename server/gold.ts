import type { Rider } from './data/riders'
import type { World } from './world'

/** Adds points, and says in the history what for. */
export function earn(world: World, rider: Rider, name: string, gold: number) {
  rider.gold += gold
  world.goldChanges.unshift({ by: rider.openId, name, gold, at: Date.now() })
}
