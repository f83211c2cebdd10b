/*
 * Gathers the picture tables of the neighbouring modules into one record keyed by file path.
 */
import type { Pictures } from '../kit/svg'
import { animations } from './animations'
import { badges } from './badges'
import { documents } from './documents'
import { empties } from './empties'
import { grounds } from './grounds'
import { icons } from './icons'
import { illustrations } from './illustrations'
import { logos } from './logo'
import { markers } from './markers'
import { medals } from './medals'
import { panels } from './panels'
import { tabIcons } from './tabs'
import { titles } from './titles'

/**
 * Spreads apply from top to bottom, so if two sets use the same path, the later one silently
 * replaces the earlier.
 */
export const pictures: Pictures = {
  ...tabIcons,
  ...logos,
  ...icons,
  ...titles,
  ...badges,
  ...medals,
  ...panels,
  ...markers,
  ...empties,
  ...documents,
  ...animations,
  ...illustrations,
  ...grounds,
}
