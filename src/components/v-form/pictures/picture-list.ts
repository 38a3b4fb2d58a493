import { computed, onScopeDispose, reactive, ref } from 'vue'
import { uploadMedia } from '@/api/upload'
import type { UploadRequest } from '@/platform/upload'
import type { FormField } from '../core/build'
import { sameValue, textOf } from '../core/values'

/** A field for several pictures posts a list of these objects. A field for one picture posts its `thumb` as a text. */
interface PostedPicture {
  thumb: string
  desc: string
  sort: number | string
}

export interface PictureEntry extends PostedPicture {
  uid: number
  /** Only set during the upload. `thumb` is still empty then. */
  upload?: {
    /** A URL of the file. Empty until its metadata has been removed. */
    preview: string
    percent: number
    stop(): void
  }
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

/** The pictures of an image field. Calls `report` with the field's new value after every change. */
export function usePictureList(datas: FormField, report: (value: string | PostedPicture[]) => void) {
  const { multiple } = datas
  const limit = multiple ? Number(datas.data_system?.['default.tujis_num']) || datas.limit || DEFAULT_LIMIT : 1
  /** All pictures, including running uploads. A field for one picture keeps the old one until the upload succeeds. */
  const entries = ref<PictureEntry[]>([])
  let made = 0

  function valueOf(list: PictureEntry[]) {
    const stored = list.filter(({ thumb }) => thumb)
    if (multiple) return stored.map(({ thumb, desc, sort }) => ({ thumb, desc, sort: sort || LAST_SORT }))
    return stored.at(-1)?.thumb ?? ''
  }

  function set(list: PictureEntry[]) {
    for (const entry of entries.value) if (!list.includes(entry)) entry.upload?.stop()
    entries.value = list
    report(valueOf(list))
  }

  const nextEntry = (thumb = '') =>
    reactive<PictureEntry>({ uid: ++made, thumb, desc: '', sort: sortAfter(entries.value.at(-1)) })

  const remove = (entry: PictureEntry) => set(entries.value.filter((other) => other !== entry))

  /** Resolves to false if the upload fails. */
  async function upload(file: File, imgIndex: number): Promise<boolean> {
    const entry = nextEntry()
    const stopper = new AbortController()
    const progress = reactive({ preview: '', percent: 0, stop: () => stopper.abort() })
    entry.upload = progress
    entries.value.push(entry)

    const path = await uploadMedia('image', file, {
      formData: uploadParts(datas, imgIndex),
      onProgress: (percent) => {
        progress.percent = percent
        // Not earlier, because showing a photo slows down the removal of its metadata.
        progress.preview ||= URL.createObjectURL(file)
      },
      signal: stopper.signal,
    })
    URL.revokeObjectURL(progress.preview)
    if (stopper.signal.aborted) return true
    entry.upload = undefined
    if (path) {
      entry.thumb = path
      set(entries.value.slice(multiple ? 0 : entries.value.indexOf(entry)))
    } else remove(entry)
    return !!path
  }

  onScopeDispose(() => entries.value.forEach((entry) => entry.upload?.stop()))

  return {
    limit,
    fileList: computed(() => (multiple ? entries.value : entries.value.slice(-1))),
    /** How many pictures the user may still add. In a field for one picture, a new one replaces the old one. */
    room: computed(() => (multiple ? Math.max(0, limit - entries.value.length) : 1)),
    upload,
    remove,

    /**
     * Fills the list from a value that the app sets, but keeps running uploads. Returns the value in the format that the
     * form posts.
     */
    startFrom(value: unknown) {
      // A hidden field gets its own value back when it is shown again.
      const isOwnValue = sameValue(value, valueOf(entries.value))
      if (!isOwnValue) {
        const listed: Partial<PostedPicture>[] = Array.isArray(value) ? value : []
        const pictures = multiple ? listed : [{ thumb: textOf(value) }]
        const stored = pictures.flatMap(({ thumb, desc, sort }) =>
          thumb ? { uid: ++made, thumb, desc: desc ?? '', sort: sort ?? '' } : [],
        )
        entries.value = [...stored, ...entries.value.filter((entry) => entry.upload)]
      }
      return valueOf(entries.value)
    },

    /** Adds a picture that is already on the server, for example a photo of a residential community. */
    add: (thumb: string) => set([...(multiple ? entries.value : []), nextEntry(thumb)]),

    write(entry: PictureEntry, member: 'desc' | 'sort', text: string) {
      entry[member] = text
      if (member === 'desc') return set(entries.value)
      // Among pictures with the same sort number, the edited picture comes first.
      const isEdited = (each: PictureEntry) => Number(each === entry)
      const list = [...entries.value].sort((a, b) => sortOf(a) - sortOf(b) || isEdited(b) - isEdited(a))
      // Then increase sort numbers where necessary, so that no two pictures have the same one.
      for (const [at, each] of list.entries())
        if (at && sortOf(each) < sortAfter(list[at - 1])) each.sort = sortAfter(list[at - 1])
      set(list)
    },
  }
}
