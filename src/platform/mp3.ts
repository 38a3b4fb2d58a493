import { Mp3Encoder } from '@breezystack/lamejs'
import type { Recording } from './audio'

/** The sample rate of the MP3 file, in hertz. This rate is sufficient for speech. */
const SAMPLE_RATE = 16_000
const KBPS = 32
/** The number of samples that are encoded at once, before the app responds to taps again. */
const SLICE = 8 * 1152

/** Converts samples to `SAMPLE_RATE`. */
async function resample(buffers: Float32Array<ArrayBuffer>[], sampleRate: number): Promise<Float32Array> {
  const length = buffers.reduce((sum, samples) => sum + samples.length, 0)
  const sound = new AudioBuffer({ length, sampleRate })
  let at = 0
  for (const samples of buffers) {
    sound.copyToChannel(samples, 0, at)
    at += samples.length
  }
  const context = new OfflineAudioContext(1, Math.ceil(sound.duration * SAMPLE_RATE), SAMPLE_RATE)
  const source = new AudioBufferSourceNode(context, { buffer: sound })
  source.connect(context.destination)
  source.start()
  return (await context.startRendering()).getChannelData(0)
}

/** Converts recorded samples to an MP3 file, because every phone can play MP3. */
export async function toMp3(buffers: Float32Array<ArrayBuffer>[], sampleRate: number): Promise<Recording> {
  // Always encode with the same sample rate, because the encoder writes silence for some others.
  const samples = await resample(buffers, sampleRate)
  const encoder = new Mp3Encoder(1, SAMPLE_RATE, KBPS)
  const frames: Uint8Array[] = []
  for (let at = 0; at < samples.length; at += SLICE) {
    const slice = Int16Array.from(
      samples.subarray(at, at + SLICE),
      (level) => Math.max(-1, Math.min(1, level)) * 0x7fff,
    )
    frames.push(encoder.encodeBuffer(slice))
    await new Promise((resume) => setTimeout(resume))
  }
  return {
    file: new File([...frames, encoder.flush()] as BlobPart[], 'voice.mp3', { type: 'audio/mpeg' }),
    duration: Math.round((samples.length / SAMPLE_RATE) * 1000),
  }
}
