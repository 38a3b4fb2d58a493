import { reactive } from 'vue'
import { parseBody, type HttpReport } from '@/platform/http'
import { UnreadableFile, withoutMetadata } from '@/platform/metadata'
import { upload, type UploadRequest } from '@/platform/upload'
import { currentPage, showModal, showToast } from '@/runtime'
import { isReason, type ApiError } from './failure'
import { request, session, type ApiRequest } from './request'
import { settingValue } from './settings'

interface UploadOptions extends Pick<UploadRequest, 'formData' | 'onProgress' | 'signal'> {
  /** The error message if the server gives no reason. */
  failureText?: string
}

/** The two extensions of JPEG files. A site may allow only one of them. */
const OTHER_EXTENSION: Partial<Record<string, string>> = { jpg: 'jpeg', jpeg: 'jpg' }

/** Returns a file's name. If the site allows ".jpg" but not ".jpeg", or vice versa, replaces the extension. */
export function allowedName(name: string, extensions: unknown): string {
  const allowed = String(extensions).split(',')
  const extension = name.split('.').pop()!.toLowerCase()
  const other = OTHER_EXTENSION[extension]
  return other && allowed.includes(other) && !allowed.includes(extension) ? name.replace(/[^.]+$/, other) : name
}

/** The names in the open dialog about unreadable files. */
let unreadableNames: string[] | undefined

/** Shows a dialog that names an unreadable file. If this dialog is already open, adds the name to its text. */
async function reportUnreadable(name: string) {
  if (unreadableNames) return void unreadableNames.push(name)
  const names = (unreadableNames = reactive([name]))
  await showModal({ title: '提示', content: () => new UnreadableFile(names.join('、')).message, showCancel: false })
  unreadableNames = undefined
}

/**
 * Calls `send`. If the user's session ends meanwhile, calls `send` again when the same user has logged in and is back on
 * the page. Never resolves if the page closes first.
 */
async function sendInSession<Answer>(send: () => Promise<Answer>): Promise<Answer> {
  const page = currentPage()
  const user = session.user()?.id
  try {
    return await send()
  } catch (reason) {
    if ((reason as ApiError).kind !== 'loginOver') throw reason
    if (!session.user()) session.askLogin()
    await page?.whenShown()
    const now = session.user()?.id
    if (!now || (user && now !== user)) throw reason
    return send()
  }
}

/** Resolves to the path of the stored file. Rejects with a message for the user. */
async function store(kind: 'image' | 'video', file: File, { failureText = '上传失败', ...options }: UploadOptions) {
  const copied = withoutMetadata(kind, file, options.signal)
  const formData = { ...options.formData, dataType: 'json' }

  async function transfer(to: { url: string; header: Record<string, string> }): Promise<HttpReport> {
    try {
      const copy = await copied
      const name = allowedName(file.name, await settingValue('upload.upload_image_extensions'))
      const renamed = new File([copy], name, { type: file.type })
      const { statusCode, data } = await upload.send({ ...to, ...options, formData, file: renamed })
      return { statusCode, data: parseBody(data), errMsg: 'request:ok' }
    } catch (reason) {
      return { errMsg: (reason as Error).message }
    }
  }

  // `abort` does nothing, because an upload continues when the user opens another page.
  const sendFile: ApiRequest['sendFile'] = (to) => ({ report: transfer(to), abort() {} })
  try {
    const { data } = await sendInSession(() =>
      request<{ path?: string }>({ url: `upload/${kind}`, method: 'POST', keep: true, sendFile }),
    )
    if (data?.path) return data.path
  } catch (reason) {
    // If the file could not be read, this throws the error that says so.
    await copied
    const message = ((reason as ApiError).data as { message?: string } | null)?.message
    if (message && isReason(message)) throw new Error(message)
  }
  throw new Error(failureText)
}

/**
 * Uploads a picture or a video without its metadata. Resolves to the path of the stored file. Shows an error message
 * and resolves to false if the upload fails. Resolves to undefined as soon as `signal` stops the upload.
 */
export function uploadMedia(kind: 'image' | 'video', file: File, options: UploadOptions = {}) {
  const { signal } = options
  const stopped = new Promise<undefined>((resolve) => signal?.addEventListener('abort', () => resolve(undefined)))
  const stored = store(kind, file, options).catch((reason: Error) => {
    if (signal?.aborted) return false as const
    if (reason instanceof UnreadableFile) void reportUnreadable(file.name)
    else showToast(reason.message)
    return false as const
  })
  return Promise.race([stored, stopped])
}
