import { computed, onScopeDispose, reactive, shallowReactive } from 'vue'
import { uploadMedia } from '@/api/upload'
import { showModal } from '@/runtime'
import type { FormContext } from './context'

/**
 * Resolves to the files that the user chooses. If the form is posted while the file chooser is open, tells the user that
 * their files are missing, and resolves to none.
 */
export async function chosenFor(form: FormContext, choice: Promise<File[]>): Promise<File[]> {
  const wasPosted = form.posted
  const files = await choice
  const isTooLate = form.posted && !wasPosted
  if (!files.length || !isTooLate) return files
  void showModal({ title: '提示', content: '表单已提交，刚选择的文件没有添加', showCancel: false })
  return []
}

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
