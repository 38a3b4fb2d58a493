import { ref } from 'vue'
import { setting } from '@/setting'
import { storage } from './storage'
import { system } from './system'

const KEY = 'privacyAgreed'
const agreed = ref(storage.get(KEY) === 'true')

/**
 * Whether the user still has to agree to the privacy terms. Only iPhones ask for this. Until the user agrees, the app
 * may not send any data about them.
 */
export const isConsentDue = () => setting.guideNumber && system.info.platform === 'ios' && !agreed.value

export function answerConsent(agrees: boolean) {
  agreed.value = agrees
  storage.set(KEY, String(agrees))
}
