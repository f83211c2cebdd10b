/** Sides of a vehicle that owners score, by their class. */
export const REVIEW_SIDES = [
  { itemClass: 1, name: '外观' },
  { itemClass: 2, name: '动力' },
  { itemClass: 3, name: '操控' },
  { itemClass: 4, name: '价格' },
  { itemClass: 5, name: '质量' },
]

/** The classes of a rating that are only text. */
export const SUMMARY = 0
export const PROS = 11
export const CONS = 12
