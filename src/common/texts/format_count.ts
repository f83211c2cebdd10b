/** Shortens counts from `from` on: 1250 reads 1.3k, or 12500 reads 1.3w. */
export const formatCount = (count: number, from = 1001, unit: 'k' | 'w' | '万' = 'k') =>
  count >= from ? (count / (unit === 'k' ? 1000 : 10_000)).toFixed(1) + unit : count

/** With one decimal. Servers may send scores as texts. */
export const scoreText = (score?: number | string) => Number(score ?? 0).toFixed(1)

/** 32000 reads 32,000. The browser's own formatter costs a slow phone 60 ms at its first use. */
export const groupDigits = (whole: number) => String(whole).replace(/\B(?=(\d{3})+$)/g, ',')
