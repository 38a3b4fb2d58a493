import { Capacitor } from '@capacitor/core'
import { service } from './service'

export interface Recording {
  /** The recording as an MP3 file. */
  file: File
  /** The length of the recording, in milliseconds. */
  duration: number
}

/**
 * Whether the user has allowed access to the microphone. Stored here, because web views report "prompt" (not decided
 * yet) even after the user has decided.
 */
let microphoneAccess: PermissionState = 'prompt'

const openMicrophone = () => navigator.mediaDevices.getUserMedia({ audio: true })
const close = (microphone: MediaStream) => microphone.getTracks().forEach((track) => track.stop())

export const microphone = service('microphone', {
  async permission(): Promise<PermissionState> {
    const status = await navigator.permissions?.query({ name: 'microphone' }).catch(() => undefined)
    return status && status.state !== 'prompt' ? status.state : microphoneAccess
  },

  async askPermission(): Promise<void> {
    try {
      close(await openMicrophone())
      microphoneAccess = 'granted'
    } catch (error) {
      if ((error as Error).name !== 'NotAllowedError') throw new Error('未找到可用的麦克风')
      microphoneAccess = 'denied'
    }
  },

  /** Opens the phone's settings at the page with the permissions of this app. */
  async openSettings(): Promise<void> {
    microphoneAccess = 'prompt'
    if (!Capacitor.isNativePlatform()) throw new Error('请在浏览器的设置中允许使用麦克风')
    const { NativeSettings, AndroidSettings, IOSSettings } = await import('capacitor-native-settings')
    await NativeSettings.open({ optionAndroid: AndroidSettings.ApplicationDetails, optionIOS: IOSSettings.App })
  },

  /** Starts recording. Resolves to a function that stops it and releases the microphone. */
  async record(): Promise<() => Promise<Recording>> {
    const encoder = import('./mp3')
    const stream = await openMicrophone()
    const recorder = new MediaRecorder(stream)
    const sound = new Promise<Blob>((resolve) => (recorder.ondataavailable = ({ data }) => resolve(data)))
    recorder.start()
    return async () => {
      recorder.stop()
      close(stream)
      return (await encoder).toMp3(await sound)
    }
  },
})

const PLAY_FAILURES: Partial<Record<number, string>> = { 1: '系统错误', 2: '网络错误', 3: '文件错误', 4: '格式错误' }

/**
 * Plays a sound. Resolves when the sound has ended or `signal` has stopped it. Rejects with a message for the user if
 * the sound cannot be played.
 */
export function play(url: string, signal: AbortSignal): Promise<void> {
  const player = new Audio(url)
  return new Promise((resolve, reject) => {
    const fail = () =>
      reject(new Error((navigator.onLine ? PLAY_FAILURES[player.error?.code ?? 0] : '网络错误') ?? '未知错误'))
    signal.addEventListener('abort', () => resolve(player.pause()))
    player.onended = () => resolve()
    player.onerror = fail
    player.play().catch(fail)
  })
}
