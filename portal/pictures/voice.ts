import { Mp3Encoder } from '@breezystack/lamejs'

const SAMPLE_RATE = 16_000
/** The notes of a hummed tune in hertz, three per second. */
const TUNE = [262, 294, 330, 392, 330, 294, 440, 392]

/** Generates an MP3 file of this length, as a replacement for a real voice message. */
export function hum(seconds: number): Blob {
  const samples = Int16Array.from({ length: Math.min(seconds, 60) * SAMPLE_RATE }, (_, index) => {
    const at = index / SAMPLE_RATE
    const swell = Math.sin(((at * 3) % 1) * Math.PI)
    return Math.sin(2 * Math.PI * TUNE[Math.floor(at * 3) % TUNE.length]! * at) * swell * 6000
  })
  const encoder = new Mp3Encoder(1, SAMPLE_RATE, 32)
  return new Blob([encoder.encodeBuffer(samples), encoder.flush()] as BlobPart[])
}
