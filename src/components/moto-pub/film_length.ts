/** Seconds that a short video may last. */
export const longest = 60

/** What a film needs before it can travel; the length in seconds, the bitrate in kbps. */
export function preparation({ duration, bitrate }: { duration: number; bitrate: number }) {
  if (duration > longest + 1) return 'trim'
  return duration >= longest || bitrate > 5000 ? 'compress' : undefined
}

/** Seconds, start and end. */
export type Part = [number, number]

/** The part after one end was dragged; the other one follows when it gets too long or too short. */
export function dragPart([start, end]: Part, before: Part, duration: number): Part {
  const length = Math.min(longest, Math.max(1, end - start))
  const byStart = Math.abs(start - before[0]) > Math.abs(end - before[1])
  const from = Math.min(duration - length, Math.max(0, byStart ? start : end - length))
  return [from, from + length]
}
