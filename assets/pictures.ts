// Draws every picture, or only those whose path contains one of the words given.
import { extname } from 'node:path'
import { save, toJpeg, toPng } from './kit/render'
import { pictures } from './sets'

const words = process.argv.slice(2)
const chosen = Object.entries(pictures).filter(
  ([path]) => !words.length || words.some((word) => path.includes(word)),
)

let changed = 0
for (const [path, draw] of chosen) {
  const drawn = await draw()
  const encode = extname(path) === '.jpg' ? toJpeg : toPng
  const bytes = drawn instanceof Uint8Array ? drawn : await encode(drawn)
  if (await save(`public/${path}`, bytes)) changed++
}
console.log(`${chosen.length} pictures, ${changed} changed`)

// The scenes and the stand-in server's media read the same words.
await import('./scenes')
