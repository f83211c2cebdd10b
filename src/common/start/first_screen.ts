import { idle } from '@/platform/idle'
import { painted } from '@/runtime'
import { wait } from '../wait'

let tell: () => void
const rows = new Promise<void>((resolve) => (tell = resolve))

/** Told by the home page: its first rows are there, or failed. */
export const firstRowsCame = () => painted().then(tell)

/** What is large and not seen at once comes in after this. */
export const firstScreenStands = () => Promise.race([rows, wait(5000)]).then(idle)
