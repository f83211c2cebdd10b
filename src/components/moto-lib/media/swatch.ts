/** A paint of one to three colours, side by side, as a CSS background. */
export function swatch(colours: readonly string[] = []) {
  if (!colours.length || colours.length > 3) return undefined
  const stops = colours.map(
    (colour, i) => `${colour} ${(100 * i) / colours.length}% ${(100 * (i + 1)) / colours.length}%`,
  )
  return `linear-gradient(90deg, ${stops})`
}
