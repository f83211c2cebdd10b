import {
  BlobSource,
  BufferTarget,
  CanvasSink,
  canEncodeVideo,
  Conversion,
  type ConversionOptions,
  CustomVideoEncoder,
  EncodedPacket,
  Input,
  MATROSKA,
  MP4,
  Mp4OutputFormat,
  Output,
  QTFF,
  Quality,
  registerEncoder,
  WEBM,
  type InputVideoTrack,
  type VideoSample,
} from 'mediabunny'
import type { UploadOptions } from './http'

// Large: take this file in with `import()`.

const open = (file: Blob) =>
  new Input({ source: new BlobSource(file), formats: [MP4, QTFF, MATROSKA, WEBM] })

/** Seconds and kbps. Rejects when the file is no video. */
export async function readVideo(file: Blob) {
  const duration = await open(file).computeDuration()
  return { duration, bitrate: (file.size * 8) / 1000 / duration }
}

/** 1080 lines at most; a smaller picture keeps its size. */
async function frameSize(track: InputVideoTrack) {
  const [width, height] = [await track.getDisplayWidth(), await track.getDisplayHeight()]
  const scale = Math.min(1, 1080 / Math.min(width, height))
  return {
    width: Math.round((width * scale) / 2) * 2,
    height: Math.round((height * scale) / 2) * 2,
  }
}

/** Encodes H.264 Baseline, in place of the High profile that the library asks for. */
class BaselineEncoder extends CustomVideoEncoder {
  static override supports = (codec: string) => codec === 'avc'
  readonly encoder = new VideoEncoder({
    output: (chunk, meta) => this.onPacket(EncodedPacket.fromEncodedChunk(chunk), meta),
    error: (error) => this.onError(error),
  })
  init() {
    const codec = this.config.codec.replace(/^avc1..{4}/, 'avc1.4200')
    this.encoder.configure({ ...this.config, codec })
  }
  async encode(sample: VideoSample, options: VideoEncoderEncodeOptions) {
    const frame = sample.toVideoFrame()
    this.encoder.encode(frame, options)
    frame.close()
    // Frames that wait fill the phone's memory.
    while (this.encoder.encodeQueueSize > 4)
      await new Promise((next) => (this.encoder.ondequeue = next))
  }
  flush = () => this.encoder.flush()
  close = () => this.encoder.close()
}

/** Some web views encode Baseline alone. */
async function prepareEncoder(size: { width: number; height: number }) {
  const canEncode = await canEncodeVideo('avc', size)
  if (!canEncode) registerEncoder(BaselineEncoder)
}

async function firstPicture(track: InputVideoTrack, time: number) {
  const frame = await new CanvasSink(track, { width: 432 }).getCanvas(time)
  const canvas = frame!.canvas as HTMLCanvasElement
  return new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.8))
}

/** Writes the picture and the sound of a film into an MP4, and nothing that tells where it was taken. */
async function write(
  file: File,
  options: Partial<ConversionOptions>,
  { onProgress, signal }: UploadOptions = {},
) {
  const input = open(file)
  const target = new BufferTarget()
  const conversion = await Conversion.init({
    input,
    output: new Output({ format: new Mp4OutputFormat(), target }),
    tracks: 'primary',
    tags: {},
    showWarnings: false,
    ...options,
  })
  const track = await input.getPrimaryVideoTrack()
  if (!track || !conversion.utilizedTracks.includes(track)) throw new Error('unknown encoding')
  signal?.throwIfAborted()
  signal?.addEventListener('abort', () => void conversion.cancel())
  conversion.onProgress = (part) => onProgress?.(Math.floor(part * 100))
  await conversion.execute()
  const name = file.name.replace(/(\.\w+)?$/, '.mp4')
  return new File([target.buffer!], name, { type: 'video/mp4' })
}

/** A film as it is, but for the position and all else that cameras note in it. */
export async function copyVideo(file: File) {
  const input = open(file)
  const tracks = [await input.getPrimaryVideoTrack(), await input.getPrimaryAudioTrack()]
  const codecs = await Promise.all(tracks.map((track) => track?.getCodec()))
  const { raw = {} } = await input.getMetadataTags()
  const isPlaced = Object.keys(raw).some((name) => /xyz|loc/i.test(name))
  // What is encoded in a way unknown here can't be copied, though the server may know it.
  if (codecs.includes(null) && !isPlaced) return file
  return write(file, { copy: { shiftTolerance: Infinity } })
}

interface Cut extends UploadOptions {
  /** Seconds. */
  start?: number
  end: number
}

/** Encodes a part of a video anew, small enough for a phone line, and takes a picture of it. */
export async function cutVideo(file: File, { start = 0, end, ...writing }: Cut) {
  const track = await open(file).getPrimaryVideoTrack()
  if (!track) throw new Error('no picture')
  const size = await frameSize(track)
  await prepareEncoder(size)
  const image = await firstPicture(track, start)
  const video = {
    ...size,
    fit: 'fill',
    codec: 'avc',
    quality: new Quality({ bitrate: 3_000_000 }),
    frameRate: 30,
    keyFrameInterval: 5,
  } as const
  // Not every web view can encode sound, but all can copy it as it is.
  const copy = { shiftTolerance: 0.2 }
  return { image, mp4: await write(file, { trim: { start, end }, video, copy }, writing) }
}
