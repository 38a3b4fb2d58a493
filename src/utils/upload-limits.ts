/** The site's limits for pictures and videos that users upload. */
import { allowedName } from '@/api/upload'
import { showModal } from '@/runtime'
import { useGlobalStore } from '@/store'

type ChosenFile = Pick<File, 'name' | 'type' | 'size'>
type Settings = Record<string, unknown>

/** The maximum number of pictures that a user can select at once. */
export const MOST_PER_PICK = 9

function sizeRefusal({ name, size }: ChosenFile, megabytes: unknown, noun: string): string | undefined {
  const limit = Number(megabytes) * 1024
  if (limit && size / 1024 > limit) return `${name}大小超出限制，最大只允许上传${limit}KB大小的${noun}`
}

/** Returns an error message if files of this type must not be uploaded. */
function typeRefusal(file: ChosenFile, kind: 'image' | 'video', extensions: unknown, noun: string): string | undefined {
  const allowed = String(extensions ?? '')
  if (file.type && !file.type.includes(kind)) return `只允许上传${noun}类型文件`
  const ownExtension = allowedName(file.name, allowed).split('.').pop()!.toLowerCase()
  // Accept a matching extension or media type, because they can differ: "mov" files have the type "video/quicktime",
  // and "m4v" files can have the type "video/mp4".
  const matches = (extension: string) =>
    extension && (extension === ownExtension || `${kind}/${extension}` === file.type)
  if (!allowed.split(',').some(matches)) return `只允许上传${allowed}格式${noun}`
}

export const imageRefusal = (file: ChosenFile, settings: Settings) =>
  typeRefusal(file, 'image', settings['upload.upload_image_extensions'], '图片') ??
  sizeRefusal(file, settings['upload.upload_image_max_size'], '图片')

export const videoRefusal = (file: ChosenFile, settings: Settings) =>
  typeRefusal(file, 'video', settings['upload.upload_video_extension'], '视频') ??
  sizeRefusal(file, settings['upload.upload_video_max_size'], '视频')

const accepts = (refusalOf: typeof imageRefusal) => (file: ChosenFile) => {
  const content = refusalOf(file, useGlobalStore().getGlobalControl)
  if (content) void showModal({ title: '提示', content, showCancel: false })
  return !content
}

/** Whether the site's limits allow the picture. If not, shows why. */
export const acceptsImage = accepts(imageRefusal)
/** Whether the site's limits allow the video. If not, shows why. */
export const acceptsVideo = accepts(videoRefusal)
