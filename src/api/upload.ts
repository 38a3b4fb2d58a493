import type { UploadRequest } from '@/platform/upload'
import { ApiError } from './failure'
import { request } from './request'

const FAILED = '上传失败'

interface UploadFailure {
  /** The portal said no, or no answer of the portal's came. */
  failure: 'refused' | 'unanswered'
  /** What to tell the user. */
  text: string
  path?: undefined
}

type UploadOutcome = { path: string; failure?: undefined } | UploadFailure

/** Stores one file on the portal. It shows nothing, never rejects, and goes on when the user leaves the page. */
export async function uploadMedia(
  kind: 'image' | 'video',
  file: File,
  { formData, onProgress }: Pick<UploadRequest, 'formData' | 'onProgress'> = {},
): Promise<UploadOutcome> {
  const upload = { file, formData: { ...formData, dataType: 'json' }, onProgress }
  try {
    const { data } = await request<{ path?: string }>({ url: `upload/${kind}`, method: 'POST', keep: true, upload })
    return data?.path ? { path: data.path } : { failure: 'refused', text: FAILED }
  } catch (reason) {
    if (!(reason instanceof ApiError) || reason.kind !== 'refused') return { failure: 'unanswered', text: FAILED }
    return { failure: 'refused', text: (reason.data as { message?: string } | null)?.message || FAILED }
  }
}
