/** Stands where there is no picture: browsers draw a frame around none, and a mark on a broken one. */
export const blankPicture =
  'data:image/gif;base64,R0lGODlhAQABAAAAACH5BAEKAAEALAAAAAABAAEAAAICTAEAOw=='

const empty = ({ target }: Event) => {
  if (target instanceof HTMLImageElement) target.src = blankPicture
}

/** Pictures that can't be had leave their empty box, on every page. */
export const emptyBrokenPictures = () => document.addEventListener('error', empty, true)
