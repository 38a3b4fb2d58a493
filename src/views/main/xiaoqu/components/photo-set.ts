import { onScopeDispose, reactive } from 'vue'
import type { CommunityApplyRecord, PhotoEntryRecord } from '@/api/records/broker'
import { uploadMedia } from '@/api/upload'
import { type FormValues, isOverwritten } from '@/components/v-form/core/values'
import { confirmBeforeLeaving } from '@/mixin'
import { media } from '@/platform/media'
import { blockUntilSettled } from '@/runtime'
import { requireLogin } from '@/utils'
import { confirmOverwrite, refetchEdited } from '@/utils/edited-record'
import { acceptedImages, MOST_PER_PICK } from '@/utils/upload-limits'

const hasPicture = ({ image_url }: PhotoEntryRecord) => image_url

/** Returns a copy of the values that a submission sends, by the names that the user reads. */
const valuesOf = (set?: Pick<CommunityApplyRecord, 'community_id' | 'data'> | null): FormValues => ({
  小区: set?.community_id,
  图片: set?.data
    ?.filter(hasPicture)
    .map(({ image_url, title, description, type, sort, checked }) =>
      [image_url, title, description, type, sort, checked].join(),
    ),
})

/** The state of a photo set that the user creates or edits. */
export function usePhotoSet(edited?: CommunityApplyRecord | null) {
  const set = reactive({
    community_id: edited?.community_id ?? '',
    community_title: edited?.community_title ?? '',
    // Remove entries without a picture, because the form shows such entries as uploads in progress.
    data: (edited?.data ?? []).filter(hasPicture),
  })
  /** The values on the server when the set was last loaded. */
  let loaded = valuesOf(edited)
  /** The set as last loaded or sent, to detect unsent input. */
  let kept = JSON.stringify(set)
  const markSent = () => void (kept = JSON.stringify(set))
  const hasUnsentInput = () => JSON.stringify(set) !== kept
  confirmBeforeLeaving(hasUnsentInput)

  /** The running uploads by the `uid` of their photo, to stop them. */
  const uploads = new Map<string, AbortController>()
  onScopeDispose(() => uploads.forEach((running) => running.abort()))

  function remove(entry: PhotoEntryRecord) {
    uploads.get(entry.uid)?.abort()
    set.data = set.data.filter((other) => other !== entry)
  }

  async function upload(file: File, imgIndex: number) {
    const uid = `${Date.now()}${imgIndex}`
    const entry = reactive({ uid, image_url: '', title: '', description: '', type: '', sort: 0, checked: 0 })
    set.data.push(entry)
    const running = new AbortController()
    uploads.set(uid, running)
    const path = await uploadMedia('image', file, { formData: { imgIndex }, signal: running.signal })
    uploads.delete(uid)
    if (path) entry.image_url = path
    else remove(entry)
  }

  async function choose() {
    if (!(await requireLogin({ title: '登录提示', content: '上传图片必须登录，是否跳转登录？' }))) return
    const files = await media.chooseImages(MOST_PER_PICK)
    for (const file of acceptedImages(files)) void upload(file, files.indexOf(file))
  }

  /** Returns the reason why the set cannot be sent yet, if there is one. */
  function complaint() {
    if (!set.community_id) return '请选择小区'
    if (!set.data.length) return '请先上传图片'
    if (set.data.some(({ image_url }) => !image_url)) return '图片上传中，请稍后'
    if (set.data.some(({ type }) => type === '' || type == null)) return '图片请设置分类'
  }

  /** If somebody else has changed the set since the user opened it, asks the user whether to overwrite the changes. */
  async function mayOverwrite(storeKey: string): Promise<boolean> {
    const refetched = refetchEdited(storeKey) as Promise<CommunityApplyRecord | undefined> | undefined
    const now = refetched && (await blockUntilSettled(refetched, true))
    const [server, typed] = [valuesOf(now), valuesOf(set)]
    const changed = Object.keys(server).filter((name) => isOverwritten(server[name], loaded[name], typed[name]))
    if (!(await confirmOverwrite(now && changed))) return false
    if (now) loaded = server
    return true
  }

  return { set, choose, remove, complaint, mayOverwrite, markSent }
}
