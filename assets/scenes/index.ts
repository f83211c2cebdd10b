// Draws the sample media of the stand-in server, or only what contains one of the words given.
import { save, toJpeg } from '../kit/render'
import { media } from './media'

const words = process.argv.slice(2)
const wanted = (name: string) => !words.length || words.some((word) => name.includes(word))

let changed = 0
const index: Record<string, [number, number]> = {}
for (const [name, draw] of media) {
  const drawing = draw()
  index[`${name}.jpg`] = [drawing.width, drawing.height]
  if (!wanted(name)) continue
  if (await save(`server/media/${name}.jpg`, await toJpeg(drawing, 80))) changed++
}
const lines = Object.entries(index).map(([name, size]) => `  "${name}": [${size.join(', ')}]`)
await save('server/media/index.json', Buffer.from(`{\n${lines.join(',\n')}\n}\n`))
console.log(`${changed} files changed`)
