import { upload, type UploadRequest } from '@/platform/upload'
import { authorization } from './request'
import type { ResponseRecord } from './types'
import { apiUrl } from './url'

const FAILED = '上传失败'

interface UploadFailure {
  /** The portal said no, or no answer of the portal's came. */
  failure: 'refused' | 'unanswered'
  /** What to tell the user. */
  text: string
  path?: undefined
}

type UploadOutcome = { path: string; failure?: undefined } | UploadFailure

function parse(body: string): ResponseRecord<{ path?: string; message?: string }> | undefined {
  try {
    return JSON.parse(body)
  } catch {
    return undefined
  }
}

/** Stores one file on the portal. It shows nothing, never rejects, and goes on when the user leaves the page. */
export async function uploadMedia(
  kind: 'image' | 'video',
  file: File,
  { formData, onProgress }: Pick<UploadRequest, 'formData' | 'onProgress'> = {},
): Promise<UploadOutcome> {
  const url = apiUrl(`upload/${kind}`)
  const answer = await upload
    .send({ url, file, header: authorization(url), formData: { ...formData, dataType: 'json' }, onProgress })
    .catch(() => undefined)
  const body = answer?.statusCode === 200 && parse(answer.data)
  if (!body) return { failure: 'unanswered', text: FAILED }
  if (body.status === 'success' && body.data?.path) return { path: body.data.path }
  return { failure: 'refused', text: body.data?.message || FAILED }
}
