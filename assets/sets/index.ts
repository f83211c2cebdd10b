import type { Pictures } from '../kit/svg'
import { logos } from './logo'
import { tabIcons } from './tabs'

export const pictures: Pictures = { ...tabIcons, ...logos }
