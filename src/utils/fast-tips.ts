/** The quick replies for chats. The texts that the user has edited are only stored on the phone. */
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

/** Saves a new text for a quick reply. An empty text does not replace the old one. */
export function saveFastTip(id: string | undefined, text: string) {
  const hasNothingToSave = !text && !stored()
  if (hasNothingToSave) return
  const tips = fastTips().map((tip) => (String(tip.id) === id ? { ...tip, name: text || tip.name, isEdit: true } : tip))
  setStore(KEY, tips, KEPT_DAYS)
}
