import { Capacitor } from '@capacitor/core'
import { openAppSettings } from './app-settings'
import { explainPermission } from './explain-permission'
import { service } from './service'
import { storage } from './storage'

export interface Recording {
  /** The recording as an MP3 file. */
  file: File
  /** The length of the recording, in milliseconds. */
  duration: number
}

/** A recording in progress. Both functions end it and release the microphone. */
export interface Recorder {
  /** Resolves to the recording. Rejects if the microphone has recorded nothing. */
  finish(): Promise<Recording>
  discard(): void
}

/** The number of samples that arrive at once. With fewer, samples get lost while a slow phone is busy. */
const BUFFER_SIZE = 16_384

/** The Q factors, in decibels, of three filters that together remove all tones above a frequency. */
const Q_FACTORS = [-5.7, -3, 5.7]

const ALLOWED_KEY = 'microphoneAllowed'

/**
 * Whether the user has allowed access to the microphone. Remembered by the app, because web views report "prompt" (not
 * decided yet) even after the user has decided.
 */
let microphoneAccess: PermissionState = storage.get(ALLOWED_KEY) ? 'granted' : 'prompt'

/** Stores "granted" also for the next start, but not a refusal, because the user may revoke it meanwhile. */
function rememberAccess(access: PermissionState) {
  microphoneAccess = access
  if (access === 'granted') storage.set(ALLOWED_KEY, 'true')
  else storage.remove(ALLOWED_KEY)
}

const openMicrophone = () => navigator.mediaDevices.getUserMedia({ audio: true })
const close = (microphone: MediaStream) => microphone.getTracks().forEach((track) => track.stop())

export const microphone = service('microphone', {
  async permission(): Promise<PermissionState> {
    const status = await navigator.permissions?.query({ name: 'microphone' }).catch(() => undefined)
    return status && status.state !== 'prompt' ? status.state : microphoneAccess
  },

  async askPermission(): Promise<void> {
    await explainPermission('microphone')
    try {
      close(await openMicrophone())
      rememberAccess('granted')
    } catch (error) {
      if ((error as Error).name !== 'NotAllowedError') throw new Error('未找到可用的麦克风')
      rememberAccess('denied')
    }
  },

  async openSettings(): Promise<void> {
    rememberAccess('prompt')
    if (!Capacitor.isNativePlatform()) throw new Error('请在浏览器的设置中允许使用麦克风')
    await openAppSettings()
  },

  /** Starts recording. */
  async record(): Promise<Recorder> {
    const { toMp3 } = await import('./mp3')
    const stream = await openMicrophone().catch((error: Error) => {
      // The user has revoked the permission in the phone's settings.
      if (error.name === 'NotAllowedError') rememberAccess('prompt')
      throw error
    })
    // No `MediaRecorder`, because some iPhones cannot decode its recordings, and so cannot convert them to MP3.
    const context = new AudioContext()
    const buffers: Float32Array<ArrayBuffer>[] = []
    // Deprecated, but its successor, `AudioWorklet`, has to load a separate script first.
    const collector = context.createScriptProcessor(BUFFER_SIZE, 1, 1)
    collector.onaudioprocess = ({ inputBuffer }) => buffers.push(inputBuffer.getChannelData(0).slice())
    // The MP3 file cannot contain tones above 8000 Hz. If they were not removed, they would become noise.
    Q_FACTORS.reduce<AudioNode>(
      (node, Q) => node.connect(new BiquadFilterNode(context, { frequency: 7000, Q })),
      context.createMediaStreamSource(stream),
    )
      .connect(collector)
      .connect(context.destination)
    // Some phones create the context suspended. It would record nothing.
    void context.resume()

    function discard() {
      close(stream)
      collector.disconnect()
      void context.close()
    }
    return {
      discard,
      async finish() {
        // Wait for the last buffer, which contains the end of the recording.
        await new Promise((resolve) => setTimeout(resolve, (BUFFER_SIZE / context.sampleRate) * 1000))
        discard()
        if (!buffers.length) throw new Error('录音失败，请检查麦克风')
        return toMp3(buffers, context.sampleRate)
      },
    }
  },
})

const PLAY_FAILURES: Partial<Record<number, string>> = { 1: '系统错误', 2: '网络错误', 3: '文件错误', 4: '格式错误' }

/**
 * Plays a sound. Resolves when the sound has ended, or when `signal` or the phone has stopped it. Rejects with a message
 * for the user if the sound cannot be played.
 */
export function play(url: string, signal: AbortSignal): Promise<void> {
  const player = new Audio(url)
  return new Promise((resolve, reject) => {
    const fail = () =>
      reject(new Error((navigator.onLine ? PLAY_FAILURES[player.error?.code ?? 0] : '网络错误') ?? '未知错误'))
    signal.addEventListener('abort', () => resolve(player.pause()))
    // Also fired at the end of the sound.
    player.onpause = () => resolve()
    player.onerror = fail
    player.play().catch(fail)
  })
}
