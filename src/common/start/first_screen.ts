import { idle } from '@/platform/idle'
import { painted } from '@/runtime'
import { wait } from '../timing/wait'

let tellOfRows: () => void
const firstRows = new Promise<void>((resolve) => (tellOfRows = resolve))

/** The home page calls it when its first rows are there, or failed. */
export const firstRowsCame = () => painted().then(tellOfRows)

/** Wait for this before you load what is large and not seen at once. */
export const firstScreenStands = () => Promise.race([firstRows, wait(5000)]).then(idle)
