/** Seconds that a short video may last. */
export const longest = 60

/** The preparation that a film needs before its upload. Length in seconds, bitrate in kbps. */
export function preparation({ duration, bitrate }: { duration: number; bitrate: number }) {
  if (duration > longest + 1) return 'trim'
  return duration >= longest || bitrate > 5000 ? 'compress' : undefined
}

/** Seconds, start and end. */
export type Part = [number, number]

/** The part after the rider has dragged one end. The other follows to keep the length allowed. */
export function dragPart([start, end]: Part, before: Part, duration: number): Part {
  const length = Math.min(longest, Math.max(1, end - start))
  const byStart = Math.abs(start - before[0]) > Math.abs(end - before[1])
  const from = Math.min(duration - length, Math.max(0, byStart ? start : end - length))
  return [from, from + length]
}
