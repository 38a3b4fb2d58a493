import { parseBody, type HttpReport, type HttpTask } from '@/platform/http'
import { upload, type UploadRequest } from '@/platform/upload'
import { ApiError } from './failure'
import { request, type ApiRequest } from './request'

const FAILED = '上传失败'

interface UploadFailure {
  failure: 'refused' | 'unanswered'
  /** The error message for the user. */
  text: string
  path?: undefined
}

type UploadOutcome = { path: string; failure?: undefined } | UploadFailure

function send(request: UploadRequest): HttpTask {
  const report = upload.send(request).then(
    ({ statusCode, data }): HttpReport => ({ statusCode, data: parseBody(data), errMsg: 'request:ok' }),
    ({ message }: Error): HttpReport => ({ errMsg: message }),
  )
  // `abort` does nothing, because an upload continues when the user leaves the page.
  return { report, abort() {} }
}

/** Uploads a picture or a video. The caller must handle a `failure`, because the promise never rejects. */
export async function uploadMedia(
  kind: 'image' | 'video',
  file: File,
  { formData, onProgress }: Pick<UploadRequest, 'formData' | 'onProgress'> = {},
): Promise<UploadOutcome> {
  const sendFile: ApiRequest['sendFile'] = (to) =>
    send({ ...to, file, formData: { ...formData, dataType: 'json' }, onProgress })
  try {
    const { data } = await request<{ path?: string }>({ url: `upload/${kind}`, method: 'POST', keep: true, sendFile })
    return data?.path ? { path: data.path } : { failure: 'refused', text: FAILED }
  } catch (reason) {
    if (!(reason instanceof ApiError) || reason.kind !== 'refused') return { failure: 'unanswered', text: FAILED }
    return { failure: 'refused', text: (reason.data as { message?: string } | null)?.message || FAILED }
  }
}
