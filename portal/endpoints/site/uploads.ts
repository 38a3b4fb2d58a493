/*
 * Keeps uploaded files in the portal's own memory and serves them again by URL path. An upload
 * handler checks the file against the settings and passes it to `keepUpload`, whose returned path
 * is also the key in the map. The download route looks up the request's path unchanged, so both
 * must have the same form.
 */
import { refuse, state, type Db, type Endpoints, type Handler } from '../../core'
import { setting } from '../../settings'

/** The uploaded files by URL path. */
const files = state(() => new Map<string, Blob>())

/** Stores a file and returns its URL path. */
export function keepUpload(db: Db, file: Blob, kind: 'image' | 'video' | 'audio', extension: string): string {
  const path = `/uploads/${kind}/${crypto.randomUUID()}.${extension}`
  // The type is rebuilt from the kind and the accepted extension: "jpg" becomes "image/jpeg",
  // "png" becomes "image/png".
  files(db).set(path, new Blob([file], { type: `${kind}/${extension === 'jpg' ? 'jpeg' : extension}` }))
  return path
}

/**
 * `refuse` does not return, so each check can rely on those before it; after the first, `file` is
 * known to be a `File`.
 */
const upload =
  (kind: 'image' | 'video', extensionsSetting: string): Handler =>
  (context) => {
    context.me()
    const { file } = context.body
    if (!(file instanceof File)) refuse('请选择要上传的文件')
    if (!file.size) refuse('文件不能为空')

    const allowed = String(setting(context, extensionsSetting) ?? '').split(',')
    // The extension of the name is tried before the declared type. "photo.JPG" with the type
    // "image/jpeg" claims "jpg", then "jpeg", and the first allowed one is used for storage.
    const claimed = [file.name.split('.').pop()?.toLowerCase(), file.type.split('/')[1]]
    const extension = claimed.find((name) => name && allowed.includes(name)) ?? refuse('不支持该文件格式')
    const megabytes = Number(setting(context, `upload.upload_${kind}_max_size`))
    if (file.size > megabytes * 1024 * 1024) refuse(`文件不能大于${megabytes}MB`)

    return { path: keepUpload(context, file, kind, extension) }
  }

export const uploads: Endpoints = {
  'POST upload/image': upload('image', 'upload.upload_image_extensions'),
  'POST upload/video': upload('video', 'upload.upload_video_extension'),

  'GET /uploads/*'(context) {
    const file = files(context).get(context.url.pathname)
    return file
      ? new Response(file, { headers: { 'x-content-type-options': 'nosniff' } })
      : new Response(null, { status: 404 })
  },
}
