import { setting } from '@/setting'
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
const FAILED = '上传失败'

const running = new Set<XMLHttpRequest>()
let timer: ReturnType<typeof setTimeout>

/**
 * Restarts the timeout that all running uploads share. The browser only sends a few files at once, so on a slow
 * connection the others have to wait for long.
 */
function restartTimeout() {
  clearTimeout(timer)
  timer = setTimeout(() => running.forEach((request) => request.abort()), setting.networkTimeout)
}

/** Sends the file once. Resolves to undefined if the connection breaks. Rejects after a minute without progress. */
function attempt({ url, file, header = {}, formData = {}, onProgress, signal }: UploadRequest) {
  const form = new FormData()
  for (const [name, value] of Object.entries(formData)) form.append(name, String(value))
  form.append('file', file)

  // Use XMLHttpRequest, because `fetch` cannot report the progress of an upload.
  return new Promise<UploadAnswer | undefined>((resolve, reject) => {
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
    request.onerror = () => resolve(undefined)
    request.onabort = () => reject(new Error(FAILED))
    running.add(request)
    restartTimeout()
    onProgress?.(0)
    request.send(form)
  })
}

export const upload = service('upload', {
  /**
   * Uploads a file in a multipart form. Resolves to the server's response, even if that is an error. Rejects if there
   * is no response. If the connection breaks, sends the file once more, because a second copy does no harm.
   */
  async send(request: UploadRequest): Promise<UploadAnswer> {
    const answer = await attempt(request)
    if (answer) return answer
    await new Promise((resolve) => setTimeout(resolve, RETRY_AFTER))
    const secondAnswer = await attempt(request)
    if (!secondAnswer) throw new Error(FAILED)
    return secondAnswer
  },
})
