import { ref } from 'vue'
import { setting } from '@/setting'
import { storage } from './storage'
import { system } from './system'

const KEY = 'privacyAgreed'
const agreed = ref(storage.get(KEY) === 'true')

/**
 * Whether the user still has to agree to the privacy terms. Until then, the app may not send any data about them.
 * The app only asks on iOS, and only if the setting `guideNumber` is on. This setting switches on the guide, which is
 * the page on which the app asks. In all other cases, the app does not ask, and sends data at once.
 */
export const isConsentDue = () => setting.guideNumber && system.info.platform === 'ios' && !agreed.value

export function answerConsent(agrees: boolean) {
  agreed.value = agrees
  storage.set(KEY, String(agrees))
}
