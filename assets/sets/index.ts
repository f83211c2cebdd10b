import type { Pictures } from '../kit/svg'
import { badges } from './badges'
import { icons } from './icons'
import { logos } from './logo'
import { markers } from './markers'
import { medals } from './medals'
import { panels } from './panels'
import { tabIcons } from './tabs'
import { titles } from './titles'

export const pictures: Pictures = {
  ...tabIcons,
  ...logos,
  ...icons,
  ...titles,
  ...badges,
  ...medals,
  ...panels,
  ...markers,
}
