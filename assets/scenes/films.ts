// Films, sound and the manual: frames go to ffmpeg as raw pixels, everything else is computed here.

import { spawn } from 'node:child_process'
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { pixels, toJpeg } from '../kit/render'
import { fade } from '../kit/svg'
import { text } from '../kit/text'
import { box, circle, group, line, random } from './draw'
import type { Setting } from './setting'
import { motorcycle } from './motorcycle'
import { leaving, type Rider } from './subjects'

const exact = ['-map_metadata', '-1', '-fflags', '+bitexact', '-flags', '+bitexact']
/**
 * A fixed thread count keeps the encoding from depending on the cores of the machine. Common
 * players expect yuv420p, and faststart puts the index first so that playback can begin before the
 * whole file has arrived.
 */
const h264 = (crf: number) => [
  '-c:v',
  'libx264',
  '-preset',
  'slower',
  '-tune',
  'animation',
  '-threads',
  '4',
  '-crf',
  `${crf}`,
  '-pix_fmt',
  'yuv420p',
  '-movflags',
  '+faststart',
]

/**
 * Input is pulled piece by piece, so a generator such as ride draws a frame only after the one
 * before has been handed over.
 */
async function ffmpeg(args: string[], input?: Iterable<Uint8Array>) {
  const run = spawn('ffmpeg', ['-v', 'error', '-y', ...args], {
    stdio: ['pipe', 'inherit', 'inherit'],
  })
  const end = new Promise<void>((done, fail) => {
    run.on('error', fail)
    run.on('close', (code) => (code ? fail(new Error(`ffmpeg ended with ${code}`)) : done()))
  })
  for (const bytes of input ?? []) {
    // A full pipe returns false; waiting for drain keeps frames of 3.7 MB (720 × 1280 × 4) from
    // piling up in memory. The race with end matters when ffmpeg fails, as drain might then never
    // come.
    if (!run.stdin.write(bytes))
      await Promise.race([new Promise((next) => run.stdin.once('drain', next)), end])
  }
  run.stdin.end()
  await end
}

async function inFolder<T>(work: (folder: string) => Promise<T>) {
  const folder = await mkdtemp(join(tmpdir(), 'scenes-'))
  try {
    // The await holds finally back until the work is done; a bare return would delete the folder
    // while ffmpeg still writes to it. Results must be read into memory inside work.
    return await work(folder)
  } finally {
    await rm(folder, { recursive: true })
  }
}

const riders: Rider[] = [
  {
    kind: 'naked',
    paint: { paint: '#ff6100', accent: '#1d2433' },
    gear: { jacket: '#2a2f3c', helmet: '#ff6100' },
  },
  {
    kind: 'touring',
    paint: { paint: '#2b62b8', accent: '#d5dde9' },
    gear: { jacket: '#c8262f', helmet: '#f4f5f8' },
  },
  {
    kind: 'cafe',
    paint: { paint: '#2b5b46', accent: '#e7d6ac' },
    gear: { jacket: '#6b4630', helmet: '#e9e2d0' },
  },
]

/** One round of a ride that ends as it begins. */
function* ride(width: number, height: number, frames: number, setting: Setting, laps = 1) {
  // Counts from 1 because frame 0 would equal the last one and the loop would pause there. With
  // 240 frames and 2 laps, frame 120 stands at 1 and frame 240 at 2.
  for (let i = 1; i <= frames; i++) {
    const body = leaving(width, height, setting, riders, 1, (i * laps) / frames)
    yield pixels({ width, height, scale: 1, body }).pixels
  }
}
/**
 * Raw pixels carry no header, so width and height must match those given to ride. These options
 * describe the input and have to stand before its -i.
 */
const raw = (width: number, height: number, rate: number) => [
  '-f',
  'rawvideo',
  '-pix_fmt',
  'rgba',
  '-s',
  `${width}x${height}`,
  '-r',
  `${rate}`,
  '-i',
  '-',
]

export const loginVideo = () =>
  inFolder(async (folder) => {
    const file = join(folder, 'login.mp4')
    const evening: Setting = { time: 'gold', season: 'autumn', place: 'peaks', seed: 6 }
    await ffmpeg(
      [...raw(720, 1280, 30), ...h264(26), ...exact, file],
      ride(720, 1280, 240, evening, 2),
    )
    return readFile(file)
  })

/** Name, length in seconds and clarity; the height of a clip lying down is its clarity. */
const clips: [name: string, seconds: number, clarity: number][] = [
  ['clip-p-10', 10, 720],
  ['clip-p-30', 30, 720],
  ['clip-l-10', 10, 720],
  ['clip-l-30', 30, 720],
  ['clip-l-30-480', 30, 480],
  ['clip-l-30-720', 30, 720],
  ['clip-l-30-1080', 30, 1080],
  ['clip-l-60', 60, 480],
]

export const makeClips = (save: (name: string, bytes: Buffer) => Promise<void>) =>
  inFolder(async (folder) => {
    const day: Setting = { time: 'day', season: 'summer', place: 'peaks', seed: 12 }
    for (const [form, width, height] of [
      ['p', 720, 1280],
      ['l', 1280, 720],
    ] as const) {
      const loop = join(folder, `${form}.mkv`)
      // 150 frames at 15 a second last 10 seconds, so a clip of 30 seconds plays them three times.
      // The low qp keeps this copy close to the drawing, since it is compressed again below.
      await ffmpeg(
        [...raw(width, height, 15), '-c:v', 'libx264', '-preset', 'veryfast', '-qp', '8', loop],
        ride(width, height, 150, day),
      )
      for (const [name, seconds, clarity] of clips.filter(([name]) =>
        name.startsWith(`clip-${form}`),
      )) {
        const file = join(folder, `${name}.mp4`)
        // -2 derives the other side from the proportions and keeps it even, as yuv420p requires:
        // at 480 high, 1280 × 480 / 720 = 853.3 becomes 854.
        const size = form === 'p' ? `${clarity}:-2` : `-2:${clarity}`
        // The looped picture and the tone are both endless; -t is what ends the clip.
        await ffmpeg([
          '-stream_loop',
          '-1',
          '-i',
          loop,
          '-f',
          'lavfi',
          '-i',
          'sine=frequency=196:sample_rate=22050',
          '-filter_complex',
          `[0]scale=${size}[v];[1]volume=0.12[a]`,
          '-map',
          '[v]',
          '-map',
          '[a]',
          '-t',
          `${seconds}`,
          ...h264(38),
          '-g',
          '150',
          '-c:a',
          'aac',
          '-b:a',
          '16k',
          '-ac',
          '1',
          ...exact,
          file,
        ])
        await save(`${name}.mp4`, await readFile(file))
      }
    }
  })

/** A twin at idle, two twists of the throttle and idle again. */
export const engineSound = () =>
  inFolder(async (folder) => {
    const rate = 22050
    const chance = random(5)
    const samples = new Int16Array(rate * 8)
    let [turn, hum, noise, body] = [0, 0, 0, 0]
    for (let i = 0; i < samples.length; i++) {
      const t = i / rate
      const throttle = Math.exp(-(((t - 2.6) / 0.5) ** 2)) + 1.3 * Math.exp(-(((t - 5) / 0.7) ** 2))
      // Adds up turns instead of multiplying time by speed, so the phase does not jump when the
      // speed changes: 17 turns a second at idle, 79 at throttle 1.
      turn += (17 + throttle * 62) / rate
      const stroke = turn % 1
      // Two decaying bangs a turn, the weaker at stroke 0.375, where adding 0.625 wraps to 0. Gaps
      // of 0.375 and 0.625 of a turn make the beat uneven.
      const bang = Math.exp(-stroke * 9) + 0.8 * Math.exp(-((stroke + 0.625) % 1) * 9)
      noise += (chance(-1, 1) - noise) * 0.35
      hum += (bang * (0.6 + noise * 0.9) - hum) * (0.12 + throttle * 0.12)
      // Follows the slow average of hum, which is subtracted below because the bangs push one way.
      body += (hum - body) * 0.004
      const edge = Math.min(1, t * 4, (8 - t) * 2)
      // tanh stays within 1, so no sample passes 15000; beyond 32767 an Int16Array would wrap
      // around and crackle.
      samples[i] = Math.tanh((hum - body) * (1.6 + throttle)) * 15000 * edge
    }
    const file = join(folder, 'engine.mp3')
    await ffmpeg(
      [
        '-f',
        's16le',
        '-ar',
        `${rate}`,
        '-ac',
        '1',
        '-i',
        '-',
        '-c:a',
        'libmp3lame',
        '-b:a',
        '48k',
        ...exact,
        file,
      ],
      [new Uint8Array(samples.buffer)],
    )
    return readFile(file)
  })

/** A manual of one page: a drawing in the smallest PDF that holds one. */
export async function manual() {
  const [width, height] = [595, 842]
  const write = (
    words: string,
    x: number,
    y: number,
    size: number,
    fill = '#141e34',
    face: 'racing' | 'plain' = 'plain',
  ) => text(words, x, y, { size, fill, face })
  // Words, their place, then the point their line leads to. The line starts 6 below y when the
  // point is lower and 14 above it otherwise: Headlight from 206 to 248, Front brake from 426 to
  // 402.
  const parts: [string, number, number, number, number][] = [
    ['1  Headlight', 440, 200, 380, 248],
    ['2  Front brake', 480, 440, 424, 402],
    ['3  Fuel tank', 226, 178, 290, 238],
    ['4  Seat', 120, 206, 196, 258],
    ['5  Engine', 250, 470, 270, 378],
    ['6  Silencer', 60, 456, 178, 394],
  ]
  const checks = [
    'Tyre pressure  2.3 / 2.5 bar',
    'Engine oil  10W-40, 3.2 l',
    'Chain slack  25 to 35 mm',
    'Brake fluid  DOT 4, every 2 years',
    'Valve clearance  every 24 000 km',
  ]
  const body =
    box(0, 0, width, height, '#ffffff') +
    box(0, 0, width, 96, fade(0, '#ff6100', '#ffa46c')) +
    write('OWNER MANUAL', 40, 58, 30, '#ffffff', 'racing') +
    write('Sample document', 42, 80, 12, '#ffffff') +
    group('translate(150 420) scale(1.9)', motorcycle('naked', riders[0].paint)) +
    parts
      .map(
        ([name, x, y, tx, ty]) =>
          line(`M${x + 30},${y + (ty > y ? 6 : -14)} L${tx},${ty}`, '#848b9e', 0.8) +
          circle(tx, ty, 3, '#ff6100') +
          write(name, x, y, 12),
      )
      .join('') +
    write('Before every ride', 40, 540, 18) +
    checks
      .map(
        (entry, i) =>
          circle(48, 570 + i * 34, 4, '#ff6100') +
          write(entry, 64, 575 + i * 34, 13, '#474e62') +
          line(`M40,${588 + i * 34} L555,${588 + i * 34}`, '#e6e8ef', 1),
      )
      .join('') +
    write('1', 292, 812, 11, '#848b9e')
  const image = await toJpeg({ width, height, body }, 82)
  const page = `q ${width} 0 0 ${height} 0 0 cm /Page Do Q`
  // Position decides the object number, and the references inside the strings rely on this order.
  // The last object declares an image of twice the page size, so toJpeg has to return 1190 by 1684
  // pixels.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${width} ${height}] /Contents 4 0 R /Resources << /XObject << /Page 5 0 R >> >> >>`,
    `<< /Length ${page.length} >>\nstream\n${page}\nendstream`,
    `<< /Type /XObject /Subtype /Image /Width ${width * 2} /Height ${height * 2} /ColorSpace /DeviceRGB /BitsPerComponent 8 /Filter /DCTDecode /Length ${image.length} >>\nstream\n${image.toString('latin1')}\nendstream`,
  ]
  // In latin1 each character is one byte, image data included, so file.length serves as the byte
  // offset that the table needs.
  let file = '%PDF-1.4\n'
  // Notes where each object starts before adding it: the first stands at 9, right after the
  // header, and becomes 0000000009. A table entry must be exactly 20 bytes, with the space and
  // line feed at its end.
  const places = objects.map((object, i) => {
    const place = file.length
    file += `${i + 1} 0 obj\n${object}\nendobj\n`
    return `${`${place}`.padStart(10, '0')} 00000 n \n`
  })
  const table = file.length
  // 6 counts the free entry 0 and the five objects; both places must change when an object is
  // added.
  file += `xref\n0 6\n0000000000 65535 f \n${places.join('')}trailer\n<< /Size 6 /Root 1 0 R >>\nstartxref\n${table}\n%%EOF\n`
  return Buffer.from(file, 'latin1')
}
