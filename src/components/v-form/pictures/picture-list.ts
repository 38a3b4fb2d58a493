import { computed, reactive, ref } from 'vue'
import { uploadMedia } from '@/api/upload'
import type { UploadRequest } from '@/platform/upload'
import { showToast } from '@/runtime'
import type { FormField } from '../core/build'
import { textOf } from '../core/values'

/** The format in which a form posts each picture of an image field that can have several pictures. */
interface PostedPicture {
  thumb: string
  desc: string
  sort: number | string
}

export interface PictureEntry extends PostedPicture {
  uid: number
  /**
   * Only set while the picture is being uploaded: a preview, and the progress in percent. `thumb` is empty until the
   * upload is done.
   */
  upload?: { preview: string; percent: number }
}

const DEFAULT_LIMIT = 9
/** The sort number for pictures without one, so that they come last. */
const LAST_SORT = 99

const sortOf = ({ sort }: PictureEntry) => Number(sort || LAST_SORT) || 0
/** Returns the sort number for a picture that comes directly after `entry`. */
const sortAfter = (entry?: PictureEntry) => (entry ? sortOf(entry) : 0) + 1

function uploadParts({ key, is_reduce, crop_width, crop_height, keep_origin }: FormField, imgIndex: number) {
  const parts: UploadRequest['formData'] = { imgIndex, dataType: 'json' }
  if (is_reduce) parts.is_reduce = is_reduce
  if (is_reduce && crop_height) parts.height = crop_height
  if (is_reduce && crop_width) parts.width = crop_width
  if (key === 'avatar') parts.add_watermark = 0
  if (keep_origin) parts.keep_origin = keep_origin
  return parts
}

/**
 * Returns the pictures of an image field, with functions to upload, edit and remove them. Calls `report` with the
 * field's new value after every change.
 */
export function usePictureList(datas: FormField, report: (value: string | PostedPicture[]) => void) {
  const { multiple } = datas
  const limit = multiple ? Number(datas.data_system?.['default.tujis_num']) || datas.limit || DEFAULT_LIMIT : 1
  /**
   * All pictures of the field. If the field can have only one picture, the old picture stays in this list, hidden,
   * while the new one is being uploaded.
   */
  const entries = ref<PictureEntry[]>([])
  let made = 0

  function valueOf(list: PictureEntry[]) {
    const stored = list.filter(({ thumb }) => thumb)
    if (multiple) return stored.map(({ thumb, desc, sort }) => ({ thumb, desc, sort: sort || LAST_SORT }))
    return stored.at(-1)?.thumb ?? ''
  }

  function set(list: PictureEntry[]) {
    entries.value = list
    report(valueOf(list))
  }

  const nextEntry = (thumb = '') =>
    reactive<PictureEntry>({ uid: ++made, thumb, desc: '', sort: sortAfter(entries.value.at(-1)) })

  const remove = (entry: PictureEntry) => set(entries.value.filter((other) => other !== entry))

  /** Uploads a picture. If the upload fails, shows the reason in a toast and resolves to false. */
  async function upload(file: File, imgIndex: number): Promise<boolean> {
    const entry = nextEntry()
    const progress = reactive({ preview: URL.createObjectURL(file), percent: 0 })
    entry.upload = progress
    entries.value.push(entry)

    const outcome = await uploadMedia('image', file, {
      formData: uploadParts(datas, imgIndex),
      onProgress: (percent) => (progress.percent = percent),
    })
    URL.revokeObjectURL(progress.preview)
    entry.upload = undefined

    const at = entries.value.indexOf(entry)
    if (at < 0) return true
    if (outcome.failure) {
      showToast(outcome.text)
      remove(entry)
      return false
    }
    entry.thumb = outcome.path
    set(entries.value.slice(multiple ? 0 : at))
    return true
  }

  return {
    limit,
    fileList: computed(() => (multiple ? entries.value : entries.value.slice(-1))),
    /**
     * How many pictures the user may still add. Always 1 if the field can have only one picture, because a new picture
     * replaces the old one.
     */
    room: computed(() => (multiple ? Math.max(0, limit - entries.value.length) : 1)),
    upload,
    remove,

    /**
     * Fills the list with the pictures from `value`, the initial value of the field. Returns the same pictures in the
     * format that the form posts.
     */
    startFrom(value: unknown) {
      const listed: Partial<PostedPicture>[] = Array.isArray(value) ? value : []
      const pictures = multiple ? listed : [{ thumb: textOf(value) }]
      entries.value = pictures.flatMap(({ thumb, desc, sort }) =>
        thumb ? { uid: ++made, thumb, desc: desc ?? '', sort: sort ?? '' } : [],
      )
      return valueOf(entries.value)
    },

    /** Adds a picture that is already on the server, for example a photo of a residential community. */
    add: (thumb: string) => set([...(multiple ? entries.value : []), nextEntry(thumb)]),

    write(entry: PictureEntry, member: 'desc' | 'sort', text: string) {
      entry[member] = text
      if (member === 'desc') return set(entries.value)
      // If another picture has the same sort number as the edited one, put the edited one before it. Then increase the
      // numbers of the later pictures until all numbers are different.
      const isEdited = (each: PictureEntry) => Number(each === entry)
      const list = [...entries.value].sort((a, b) => sortOf(a) - sortOf(b) || isEdited(b) - isEdited(a))
      for (const [at, each] of list.entries())
        if (at && sortOf(each) < sortAfter(list[at - 1])) each.sort = sortAfter(list[at - 1])
      set(list)
    },
  }
}
