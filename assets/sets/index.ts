import type { Pictures } from '../kit/svg'

export const pictures: Pictures = {}
