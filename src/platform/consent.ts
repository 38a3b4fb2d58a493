import { ref } from 'vue'
import { setting } from '@/setting'
import { storage } from './storage'
import { system } from './system'

const KEY = 'privacyAgreed'
const agreed = ref(storage.get(KEY) === 'true')

/** Only iOS requires consent. The app asks for it in the guide, which `guideNumber` turns on. */
const needsConsent = () => setting.guideNumber && system.info.platform === 'ios'

/** Whether the user still has to agree to the privacy terms. Until then, the app must not send any personal data. */
export const isConsentDue = () => needsConsent() && !agreed.value

export function answerConsent(agrees: boolean) {
  agreed.value = agrees
  storage.set(KEY, String(agrees))
}
