// Draws the scenes of the app and the sample media of the stand-in server, or only the files whose
// path contains one of the words given.
import { save, toJpeg, toPng } from '../kit/render'
import { engineSound, makeClips, manual } from './films'
import { media } from './media'
import { scenes } from './pictures'

const words = process.argv.slice(2)
/**
 * With no words given everything is wanted; otherwise one match anywhere in the path is enough.
 */
const wanted = (path: string) => !words.length || words.some((word) => path.includes(word))

let changed = 0
const write = async (file: string, bytes: Buffer) => {
  if (await save(file, bytes)) changed++
}

const index: Record<string, [number, number]> = {}
for (const [name, draw] of media) {
  const file = `server/media/${name}.jpg`
  // Drawn even when not wanted: index.json lists the sizes of all media and is written on each
  // run, whatever words were given.
  const drawing = draw()
  index[`${name}.jpg`] = [drawing.width, drawing.height]
  if (wanted(file)) await write(file, await toJpeg(drawing, 74))
}
const lines = Object.entries(index).map(([name, size]) => `  "${name}": [${size.join(', ')}]`)
await write('server/media/index.json', Buffer.from(`{\n${lines.join(',\n')}\n}\n`))

// The clips are cut from shared loops, so they are made together or not at all.
if (wanted('server/media/clip'))
  await makeClips((name, bytes) => write(`server/media/${name}`, bytes))
if (wanted('server/media/engine.mp3')) await write('server/media/engine.mp3', await engineSound())
if (wanted('server/media/manual.pdf')) await write('server/media/manual.pdf', await manual())

for (const [path, draw] of Object.entries(scenes)) {
  if (!wanted(`public/${path}`)) continue
  // A scene may hand over finished bytes, which are saved as they are; a drawing is encoded by the
  // ending of its path, as PNG unless that is .jpg.
  const drawn = await draw()
  const encode = path.endsWith('.jpg') ? toJpeg : toPng
  await write(`public/${path}`, drawn instanceof Uint8Array ? drawn : await encode(drawn))
}
console.log(`${changed} files changed`)
