/** The chat's quick replies. The user's own wording lives only on the phone. */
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

/** Without a text, a stored reply is saved again as it is; while nothing is stored, nothing happens. */
export function saveFastTip(id: string | undefined, text: string) {
  if (!text && !stored()) return
  const tips = fastTips().map((tip) => (String(tip.id) === id ? { ...tip, name: text || tip.name, isEdit: true } : tip))
  setStore(KEY, tips, KEPT_DAYS)
}
