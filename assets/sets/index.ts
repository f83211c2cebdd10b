import type { Pictures } from '../kit/svg'
import { tabIcons } from './tabs'

export const pictures: Pictures = { ...tabIcons }
