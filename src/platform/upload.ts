import { setting } from '@/setting'
import { service } from './service'

export interface UploadRequest {
  url: string
  /** Travels in the part named "file". */
  file: File
  header?: Record<string, string>
  /** The text parts, in their order. */
  formData?: Record<string, string | number | boolean>
  /** Hears how much is sent, from 0 to 100. */
  onProgress?(percent: number): void
}

interface UploadAnswer {
  statusCode: number
  /** The body, as text. */
  data: string
}

export const upload = service('upload', {
  /** Posts one file as a multipart form. Resolves with any HTTP answer; rejects when none arrives. */
  send({ url, file, header = {}, formData = {}, onProgress }: UploadRequest): Promise<UploadAnswer> {
    const form = new FormData()
    for (const [name, value] of Object.entries(formData)) form.append(name, String(value))
    form.append('file', file)

    // `fetch` cannot report the progress of what it sends.
    return new Promise((resolve, reject) => {
      const request = new XMLHttpRequest()
      request.open('POST', url)
      // A photo on a slow line takes its time. It has failed when nothing moves any more.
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
