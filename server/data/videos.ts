/** Clips by the id that contents name. */
interface Video {
  videoId: number
  portrait: boolean
  seconds: number
  /** Lines of the encodings on offer, in the server's order. */
  clarities: number[]
  /** Of an uploaded one. */
  url?: string
}

const encodings = [[1080, 720, 480], [720, 480], [1080], [360, 1080], [480, 480]]

/** Odd ids stand upright; 9099 has no encoding that plays. */
export const videos: Video[] = [
  ...Array.from({ length: 40 }, (_, i) => ({
    videoId: 9001 + i,
    portrait: i % 2 === 0,
    seconds: i % 4 < 2 ? 30 : 10,
    clarities: encodings[i % encodings.length],
  })),
  { videoId: 9099, portrait: false, seconds: 10, clarities: [] },
]

/** Width and height in pixels. */
export const frameOf = ({ portrait }: Video) => (portrait ? [1080, 1920] : [1920, 1080])

export function clip({ portrait, seconds, url }: Video, clarity?: number) {
  if (url) return url
  const name = `clip-${portrait ? 'p' : 'l'}-${seconds}`
  // Only the long landscape clip has been encoded more than once.
  const encoded = name === 'clip-l-30' && (clarity === 480 || clarity === 720)
  return `/media/${name}${encoded ? `-${clarity}` : ''}.mp4`
}
