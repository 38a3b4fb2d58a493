/** The site's limits for pictures and videos that users upload. */
import { allowedName } from '@/api/upload'
import { showModal } from '@/runtime'
import { useGlobalStore } from '@/store'

type ChosenFile = Pick<File, 'name' | 'type' | 'size'>
type Settings = Record<string, unknown>

/** The maximum number of pictures that a user can select at once. */
export const MOST_PER_PICK = 9

function sizeRefusal({ size }: ChosenFile, megabytes: unknown, noun: string): string | undefined {
  const limit = Number(megabytes) * 1024
  if (limit && size / 1024 > limit) return `大小超出限制，最大只允许上传${limit}KB大小的${noun}`
}

function typeRefusal(file: ChosenFile, kind: 'image' | 'video', extensions: unknown, noun: string): string | undefined {
  const allowed = String(extensions ?? '')
  if (file.type && !file.type.includes(kind)) return `：只允许上传${noun}类型文件`
  const ownExtension = allowedName(file.name, allowed).split('.').pop()!.toLowerCase()
  // Accept a matching extension or media type, because they can differ: "mov" files have the type "video/quicktime",
  // and "m4v" files can have the type "video/mp4".
  const matches = (extension: string) =>
    extension && (extension === ownExtension || `${kind}/${extension}` === file.type)
  if (!allowed.split(',').some(matches)) return `：只允许上传${allowed}格式${noun}`
}

/** Returns why a picture must not be uploaded, as a text that follows the file's name. Undefined if it is allowed. */
export const imageRefusal = (file: ChosenFile, settings: Settings) =>
  typeRefusal(file, 'image', settings['upload.upload_image_extensions'], '图片') ??
  sizeRefusal(file, settings['upload.upload_image_max_size'], '图片')

/** Like `imageRefusal`, for a video. */
export const videoRefusal = (file: ChosenFile, settings: Settings) =>
  typeRefusal(file, 'video', settings['upload.upload_video_extension'], '视频') ??
  sizeRefusal(file, settings['upload.upload_video_max_size'], '视频')

/** Returns a function that removes the files that the site does not allow, and shows their names and the reasons. */
const acceptedBy = (refusalOf: typeof imageRefusal) => (files: File[]) => {
  const refused = new Map<string, string[]>()
  const accepted = files.filter((file) => {
    const reason = refusalOf(file, useGlobalStore().getGlobalControl)
    if (reason) refused.set(reason, [...(refused.get(reason) ?? []), file.name])
    return !reason
  })
  const content = [...refused].map(([reason, names]) => names.join('、') + reason).join('\n')
  if (content) void showModal({ title: '提示', content, showCancel: false })
  return accepted
}

export const acceptedImages = acceptedBy(imageRefusal)
export const acceptedVideos = acceptedBy(videoRefusal)
