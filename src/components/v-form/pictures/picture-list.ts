import { computed, reactive, ref } from 'vue'
import { uploadMedia } from '@/api/upload'
import type { UploadRequest } from '@/platform/upload'
import { showToast } from '@/runtime'
import type { FormField } from '../core/build'
import { textOf } from '../core/values'

/** A picture of a list in the format that is posted. */
interface PostedPicture {
  thumb: string
  desc: string
  sort: number | string
}

export interface PictureEntry extends PostedPicture {
  uid: number
  /** Set instead of `thumb` during the upload. */
  upload?: { preview: string; percent: number }
}

const DEFAULT_LIMIT = 9
/** The sort number that the portal gives to pictures without one. */
const LAST_SORT = 99

const placeOf = ({ sort }: PictureEntry) => Number(sort || LAST_SORT) || 0
/** Returns the sort number after a picture. */
const placeAfter = (entry?: PictureEntry) => (entry ? placeOf(entry) : 0) + 1

function uploadParts({ key, is_reduce, crop_width, crop_height, keep_origin }: FormField, imgIndex: number) {
  const parts: UploadRequest['formData'] = { imgIndex, dataType: 'json' }
  if (is_reduce) parts.is_reduce = is_reduce
  if (is_reduce && crop_height) parts.height = crop_height
  if (is_reduce && crop_width) parts.width = crop_width
  if (key === 'avatar') parts.add_watermark = 0
  if (keep_origin) parts.keep_origin = keep_origin
  return parts
}

/** The pictures of an image field. Calls `report` with the field's value after every change. */
export function usePictureList(datas: FormField, report: (value: string | PostedPicture[]) => void) {
  const { multiple } = datas
  const limit = multiple ? Number(datas.data_system?.['default.tujis_num']) || datas.limit || DEFAULT_LIMIT : 1
  /** Keeps a single picture, hidden, until its replacement has been uploaded. */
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
    reactive<PictureEntry>({ uid: ++made, thumb, desc: '', sort: placeAfter(entries.value.at(-1)) })

  const remove = (entry: PictureEntry) => set(entries.value.filter((other) => other !== entry))

  /** Uploads a picture. If it fails, shows the reason and resolves to false. */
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
    /** How many more pictures may be added. A single picture can always be replaced. */
    room: computed(() => (multiple ? Math.max(0, limit - entries.value.length) : 1)),
    upload,
    remove,

    /** Shows the pictures of a value. Returns the value in the posted format. */
    startFrom(value: unknown) {
      const listed: Partial<PostedPicture>[] = Array.isArray(value) ? value : []
      const pictures = multiple ? listed : [{ thumb: textOf(value) }]
      entries.value = pictures.flatMap(({ thumb, desc, sort }) =>
        thumb ? { uid: ++made, thumb, desc: desc ?? '', sort: sort ?? '' } : [],
      )
      return valueOf(entries.value)
    },

    /** Adds a picture that the portal already has. */
    add: (thumb: string) => set([...(multiple ? entries.value : []), nextEntry(thumb)]),

    write(entry: PictureEntry, member: 'desc' | 'sort', text: string) {
      entry[member] = text
      if (member === 'desc') return set(entries.value)
      // Moves the pictures from this sort number on by one, as far as needed.
      const moved = (each: PictureEntry) => Number(each === entry)
      const list = [...entries.value].sort((a, b) => placeOf(a) - placeOf(b) || moved(b) - moved(a))
      for (const [at, each] of list.entries())
        if (at && placeOf(each) < placeAfter(list[at - 1])) each.sort = placeAfter(list[at - 1])
      set(list)
    },
  }
}
