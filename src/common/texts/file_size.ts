const units = [
  [2 ** 20, 'M'],
  [2 ** 10, 'KB'],
] as const

/** 1536 → 1.5KB; further digits are cut, not rounded. */
export function fileSize(bytes: number) {
  const [size, unit] = units.find(([least]) => bytes >= least) ?? [1, 'B']
  return Math.floor((bytes / size) * 100) / 100 + unit
}
