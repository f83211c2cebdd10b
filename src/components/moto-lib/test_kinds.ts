/** What is measured of a version, and how its values read. */
const acceleration = { unit: 's', caption: '百公里加速' }
const braking = { unit: 'm', caption: '刹车距离' }
const energy = { unit: 'L', caption: '百公里油耗' }
const power = { unit: 'ps', caption: '轮上马力' }

/** Each answer of the server numbers them in its own way: this is how the rankings do. */
export const rankedTests: Record<number, { unit: string; caption: string }> = {
  1: acceleration,
  2: braking,
  3: energy,
  4: power,
}
