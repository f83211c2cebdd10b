/** The measured tests of a version, with the unit and the caption of their values. */
const acceleration = { unit: 's', caption: '百公里加速' }
const braking = { unit: 'm', caption: '刹车距离' }
const energy = { unit: 'L', caption: '百公里油耗' }
const power = { unit: 'ps', caption: '轮上马力' }

interface Kind {
  unit: string
  caption: string
}

// The server numbers the tests differently in each of its answers.

/** By the codes of the rankings' tabs. */
export const rankedTests: Record<number, Kind> = {
  1: acceleration,
  2: braking,
  3: energy,
  4: power,
}

/** By the codes of the ranking that a version's tests open. */
export const sheetTests: Record<number, Kind & { title: string }> = {
  1: { ...acceleration, title: '加速' },
  4: { ...braking, title: '制动', unit: '' },
  3: { ...energy, title: '能耗' },
  5: { ...power, title: '马力' },
}

/** By the codes of a version's tests: the columns that compare it, and the code of its ranking. */
export const versionTests: Record<number, { columns: string[]; ranking: number }> = {
  1: { columns: ['零百加速(s)', '极速(km/h)'], ranking: 1 },
  2: { columns: ['制动距离(m)'], ranking: 4 },
  3: { columns: ['百公里油耗(L)', '续航里程(km)'], ranking: 3 },
  4: { columns: ['轮上马力(Ps)', '最大扭矩(N.m)'], ranking: 5 },
}

/** By the codes of the test centre, where power has none. */
export const centreTest = (code = 0): Kind =>
  ({ 1: { ...acceleration, caption: '零百加速' }, 4: braking, 5: energy })[code] ?? power
