import { setting } from '@/setting'
import { service } from './service'

export interface UploadRequest {
  url: string
  /** The file to upload. Its form field has the name "file". */
  file: File
  header?: Record<string, string>
  /** The other form fields. They are sent before the file, in this order. */
  formData?: Record<string, string | number | boolean>
  /** Reports how much of the file has been uploaded, from 0 to 100. */
  onProgress?(percent: number): void
}

interface UploadAnswer {
  statusCode: number
  /** The response body, as text. */
  data: string
}

export const upload = service('upload', {
  /**
   * Uploads a file in a multipart form. Resolves to the server's response, even if that is an error. Rejects if there
   * is no response.
   */
  send({ url, file, header = {}, formData = {}, onProgress }: UploadRequest): Promise<UploadAnswer> {
    const form = new FormData()
    for (const [name, value] of Object.entries(formData)) form.append(name, String(value))
    form.append('file', file)

    // Use XMLHttpRequest, because `fetch` cannot report the progress of an upload.
    return new Promise((resolve, reject) => {
      const request = new XMLHttpRequest()
      request.open('POST', url)
      // A photo takes long on a slow connection. The timeout therefore starts again whenever there is progress.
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
