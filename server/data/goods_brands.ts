/** In the order in which the server knows them; letters come in both cases, one is missing. */
const listed =
  'bermoto ALPENRAD BOXLINE 7SEAS RIDGEON RV RAINGRIP GRIPPA STEPPO STOPPER SLIKO DUSTY HOLDIT ' +
  'LOCKA OLDMAN VOLTAN NORDFELL MESHKO TORVIK KLIMAX WINDLOW'

export const goodsBrands = listed.split(' ').map((name, i) => ({
  brandId: 90_001 + i,
  brandName: name,
  brandLogo: `/media/brand/${name}.svg`,
  aleph: /\d/.test(name) ? undefined : name[0],
}))
