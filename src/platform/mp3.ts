import { Mp3Encoder } from '@breezystack/lamejs'
import type { Recording } from './audio'

/** The sample rate of the MP3 file, in hertz. This rate is sufficient for speech. */
const SAMPLE_RATE = 16_000
const KBPS = 32
/** The number of samples that are encoded at once, before the app responds to taps again. */
const SLICE = 8 * 1152

async function decode(sound: Blob): Promise<Float32Array> {
  const decoder = new OfflineAudioContext(1, 1, SAMPLE_RATE)
  // A recording that was stopped immediately cannot be decoded. Treat it as empty.
  const decoded = await decoder.decodeAudioData(await sound.arrayBuffer()).catch(() => undefined)
  return decoded?.getChannelData(0) ?? new Float32Array()
}

/**
 * Converts a recording to MP3, because phones record in different formats, and not every phone can play all of them.
 */
export async function toMp3(sound: Blob): Promise<Recording> {
  const samples = await decode(sound)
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
