import { followNetwork } from '@/platform/network'

/** Stands where there is no picture: browsers draw a frame around none, and a mark on a broken one. */
export const blankPicture =
  'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='
/** Ahead of the address of one that didn't come. */
const lost = `${blankPicture}#`

function empty({ target }: Event) {
  if (!(target instanceof HTMLImageElement)) return
  target.src = target.src.startsWith('http') ? lost + target.src : blankPicture
}

/** Asks again for the pictures that didn't come. */
export function reloadPictures() {
  for (const picture of document.querySelectorAll<HTMLImageElement>(`img[src^="${lost}"]`))
    picture.src = picture.src.slice(lost.length)
}

/** Pictures that can't be had leave their empty box, on every page. */
export function emptyBrokenPictures() {
  document.addEventListener('error', empty, true)
  followNetwork((isConnected) => isConnected && reloadPictures())
}
