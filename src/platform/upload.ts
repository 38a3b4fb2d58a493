import { setting } from '@/setting'
import { CATCH_UP_TIME, repeatIfAway, startTimer } from './away'
import { service } from './service'

export interface UploadRequest {
  url: string
  /** The file to upload. Its form field has the name "file". */
  file: File
  header?: Record<string, string>
  /** The other form fields. They are sent before the file, in this order. */
  formData?: Record<string, string | number | boolean>
  /** Reports how much of the file has been uploaded, from 0 to 100. First called when the upload begins. */
  onProgress?(percent: number): void
  /** Stops the upload. */
  signal?: AbortSignal
}

interface UploadAnswer {
  statusCode: number
  /** The response body, as text. */
  data: string
}

/** How long to wait before sending a file again after the connection has broken, in milliseconds. */
const RETRY_AFTER = 4000
const BROKEN = '网络连接中断'

const running = new Set<XMLHttpRequest>()
let cancelTimer = () => {}

/**
 * Restarts the timeout that all running uploads share. The browser only sends a few files at once, so on a slow
 * connection the others have to wait for long.
 */
function restartTimeout() {
  cancelTimer()
  const abortAll = () => running.forEach((request) => request.abort())
  cancelTimer = startTimer(setting.networkTimeout, abortAll, { restartLength: CATCH_UP_TIME })
}

/** Sends the file once. Rejects after a minute without progress, or with `BROKEN` if the connection breaks. */
function attempt({ url, file, header = {}, formData = {}, onProgress, signal }: UploadRequest) {
  const form = new FormData()
  for (const [name, value] of Object.entries(formData)) form.append(name, String(value))
  form.append('file', file)

  // Use XMLHttpRequest, because `fetch` cannot report the progress of an upload.
  return new Promise<UploadAnswer>((resolve, reject) => {
    signal?.throwIfAborted()
    const request = new XMLHttpRequest()
    signal?.addEventListener('abort', () => request.abort())
    request.open('POST', url)
    for (const [name, value] of Object.entries(header)) request.setRequestHeader(name, value)
    request.upload.onprogress = ({ loaded, total }) => {
      restartTimeout()
      onProgress?.(total ? Math.round((loaded / total) * 100) : 0)
    }
    request.onloadend = () => running.delete(request)
    request.onload = () => resolve({ statusCode: request.status, data: request.responseText })
    request.onerror = () => reject(new Error(BROKEN))
    request.onabort = () => reject(new Error('上传失败'))
    running.add(request)
    restartTimeout()
    onProgress?.(0)
    request.send(form)
  })
}

export const upload = service('upload', {
  /**
   * Uploads a file in a multipart form. Resolves to the server's response, even if that is an error. Rejects if there
   * is no response. If the connection breaks, sends the file once more, because a second copy does no harm. Attempts that
   * fail while the user is away do not count.
   */
  async send(request: UploadRequest): Promise<UploadAnswer> {
    const send = () => repeatIfAway(() => attempt(request))
    try {
      return await send()
    } catch (reason) {
      if ((reason as Error).message !== BROKEN) throw reason
      await new Promise((resolve) => setTimeout(resolve, RETRY_AFTER))
      return send()
    }
  },
})
