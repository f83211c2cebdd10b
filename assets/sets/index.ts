import type { Pictures } from '../kit/svg'
import { icons } from './icons'
import { logos } from './logo'
import { tabIcons } from './tabs'
import { titles } from './titles'

export const pictures: Pictures = { ...tabIcons, ...logos, ...icons, ...titles }
