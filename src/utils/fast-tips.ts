/** The quick replies in a chat. The user's own ones are stored on the phone only. */
import { useImStore, type FastTip } from '@/store'
import { getStore, setStore } from '@/store/stored'

const KEY = 'fastTips'
const KEPT_DAYS = 730

function stored(): FastTip[] | undefined {
  const tips = getStore<FastTip[]>(KEY)
  return Array.isArray(tips) ? tips : undefined
}

export function fastTips(): FastTip[] {
  const own = stored()
  return useImStore().getFastTips.map((tip) => own?.find(({ id }) => id === tip.id) ?? tip)
}

/** Saves a quick reply. An empty text changes nothing. */
export function saveFastTip(id: string | undefined, text: string) {
  if (!text && !stored()) return
  const tips = fastTips().map((tip) => (String(tip.id) === id ? { ...tip, name: text || tip.name, isEdit: true } : tip))
  setStore(KEY, tips, KEPT_DAYS)
}
