/**
 * The number in what was typed or pasted, without its units and blanks. One that must be whole ends
 * at the point: 18800.50 is never 1880050.
 */
export function numberText(text: string, hasDecimals = false) {
  const [whole = '', decimals] = text.replace(/[^\d.]/g, '').split('.')
  return hasDecimals && decimals !== undefined ? `${whole}.${decimals.slice(0, 2)}` : whole
}
