import { setting } from '@/setting'
import { service } from './service'

export interface UploadRequest {
  url: string
  /** Sent as the part "file". */
  file: File
  header?: Record<string, string>
  /** The text parts, in this order. */
  formData?: Record<string, string | number | boolean>
  /** Called with the progress, from 0 to 100. */
  onProgress?(percent: number): void
}

interface UploadAnswer {
  statusCode: number
  /** The body, as text. */
  data: string
}

export const upload = service('upload', {
  /** Posts a file as a multipart form. Resolves to any HTTP response; rejects without one. */
  send({ url, file, header = {}, formData = {}, onProgress }: UploadRequest): Promise<UploadAnswer> {
    const form = new FormData()
    for (const [name, value] of Object.entries(formData)) form.append(name, String(value))
    form.append('file', file)

    // XMLHttpRequest, because `fetch` cannot report upload progress.
    return new Promise((resolve, reject) => {
      const request = new XMLHttpRequest()
      request.open('POST', url)
      // A photo takes long on a slow connection, so the timeout starts again with every progress event.
      let timer: ReturnType<typeof setTimeout>
      const moves = () => {
        clearTimeout(timer)
        timer = setTimeout(() => request.abort(), setting.networkTimeout)
      }
      moves()
      for (const [name, value] of Object.entries(header)) request.setRequestHeader(name, value)
      request.upload.onprogress = ({ loaded, total }) => {
        moves()
        onProgress?.(total ? Math.round((loaded / total) * 100) : 0)
      }
      request.onloadend = () => clearTimeout(timer)
      request.onload = () => resolve({ statusCode: request.status, data: request.responseText })
      request.onerror = request.onabort = () => reject(new Error('上传失败'))
      request.send(form)
    })
  },
})
