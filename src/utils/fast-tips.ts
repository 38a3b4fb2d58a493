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

/** Saves the new text of a quick reply, and marks the reply as edited. With an empty text, the old text is kept. */
export function saveFastTip(id: string | undefined, text: string) {
  const hasStoredTips = !!stored()
  if (!text && !hasStoredTips) return
  const tips = fastTips().map((tip) => (String(tip.id) === id ? { ...tip, name: text || tip.name, isEdit: true } : tip))
  setStore(KEY, tips, KEPT_DAYS)
}
