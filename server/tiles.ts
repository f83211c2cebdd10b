/** Lines of one kind lie this many tiles of level 16 apart. */
const kinds = [
  { apart: 0.25, from: 16, width: 5, color: '#fff' },
  { apart: 1, from: 14, width: 9, color: '#fff' },
  { apart: 8, from: 11, width: 10, color: '#fbdc8c' },
  { apart: 128, from: 0, width: 8, color: '#f7b95a' },
]
const side = 256

/** A piece of a made-up town: streets, parks and a river that go on from tile to tile. */
function tile(z: number, x: number, y: number) {
  /** px of a tile of level 16 on this one. */
  const unit = side * 2 ** (z - 16)
  const left = x * side
  const top = y * side

  const streets = kinds
    .filter(({ from }) => z >= from)
    .flatMap(({ apart, width, color }) => {
      const step = apart * unit
      const lines = (start: number, draw: (at: number) => string) =>
        Array.from({ length: Math.ceil(side / step) + 2 }, (_, i) =>
          draw((Math.floor(start / step) + i) * step - start),
        ).join('')
      const path = lines(left, (at) => `M${at} 0v${side}`) + lines(top, (at) => `M0 ${at}h${side}`)
      return `<path d="${path}" stroke="${color}" stroke-width="${width}"/>`
    })

  const park = (Math.floor(left / unit) * 7 + Math.floor(top / unit) * 13) % 5 === 0 && z >= 16
  // It begins and ends outside, where its ends don't show.
  const river = Array.from({ length: 33 }, (_, i) => {
    const along = (i - 12) * 32
    const across = (left + along) / unit
    const bend = Math.sin(across / 3) * 2 + Math.sin(across / 17) * 6
    const bed = Math.round(top / unit / 48) * 48 + bend
    return `${along},${bed * unit - top}`
  })
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side}" fill="none">
    <path fill="${park ? '#d5ecc9' : '#eef0f2'}" d="M0 0h${side}v${side}H0z"/>${streets.join('')}
    <polyline points="${river}" stroke="#a9d3f2" stroke-width="${Math.max(3, unit * 0.6)}"/></svg>`
}

const picture = (svg: string) =>
  new Response(svg, {
    headers: { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' },
  })

export const drawTile = (z: number, x: number, y: number) => picture(tile(z, x, y))

/** One picture of a map around a place: "longitude,latitude" and "width*height". */
export function drawMap({ location = '', zoom = '17', size = '' }: Record<string, string>) {
  const [lng, lat] = location.split(',').map(Number)
  const [width, height] = size.split('*').map(Number)
  const z = Number(zoom)
  const world = side * 2 ** z
  const angle = (lat * Math.PI) / 180
  const left = ((lng + 180) / 360) * world - width / 2
  const top = (0.5 - Math.asinh(Math.tan(angle)) / (2 * Math.PI)) * world - height / 2
  const cells = (from: number, length: number) =>
    Array.from({ length: Math.ceil(length / side) + 1 }, (_, i) => Math.floor(from / side) + i)
  const tiles = cells(top, height).flatMap((y) =>
    cells(left, width).map(
      (x) => `<g transform="translate(${x * side - left} ${y * side - top})">${tile(z, x, y)}</g>`,
    ),
  )
  return picture(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${tiles.join('')}</svg>`,
  )
}
