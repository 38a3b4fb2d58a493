import { ref } from 'vue'
import { setting } from '@/setting'
import { storage } from './storage'
import { system } from './system'

const KEY = 'privacyAgreed'
const agreed = ref(storage.get(KEY) === 'true')

/**
 * Whether the user of an iPhone still has to agree to the privacy terms. Until then, the app may not send any data
 * about them. The app asks on the guide, a page that the setting `guideNumber` switches on. On Android, the app does
 * not ask, and sends data at once.
 */
export const isConsentDue = () => setting.guideNumber && system.info.platform === 'ios' && !agreed.value

export function answerConsent(agrees: boolean) {
  agreed.value = agrees
  storage.set(KEY, String(agrees))
}
