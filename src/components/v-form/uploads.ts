import { computed, onScopeDispose, reactive, shallowReactive } from 'vue'
import { uploadMedia } from '@/api/upload'

/** The running uploads of a field. They are stopped when the form is closed. */
export function useUploads(kind: 'image' | 'video') {
  /** The progress of each upload in percent. */
  const running = shallowReactive(new Map<AbortController, number>())
  const stop = () => running.forEach((_, stopper) => stopper.abort())
  onScopeDispose(stop)

  return reactive({
    /** The progress of the slowest upload. Undefined while no upload is running. */
    percent: computed(() => (running.size ? Math.min(...running.values()) : undefined)),
    stop,

    /** Uploads a file. Resolves as `uploadMedia` does: to false after a failure, and to undefined after `stop`. */
    async send(file: File, failureText?: string) {
      const stopper = new AbortController()
      running.set(stopper, 0)
      const path = await uploadMedia(kind, file, {
        failureText,
        onProgress: (percent) => running.set(stopper, percent),
        signal: stopper.signal,
      })
      running.delete(stopper)
      return path
    },
  })
}

export type Uploads = ReturnType<typeof useUploads>
