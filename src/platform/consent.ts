import { ref } from 'vue'
import { setting } from '@/setting'
import { storage } from './storage'
import { system } from './system'

const KEY = 'privacyAgreed'
const agreed = ref(storage.get(KEY) === 'true')

/** Whether the app needs the user's consent to the privacy terms. Only iOS requires this. */
function needsConsent() {
  // The app asks for the consent in the guide, the first page for new users. An app without a guide cannot ask.
  const hasGuide = setting.guideNumber
  return hasGuide && system.info.platform === 'ios'
}

/** Whether the user still has to agree to the privacy terms. Until then, the app must not send any personal data. */
export const isConsentDue = () => needsConsent() && !agreed.value

export function answerConsent(agrees: boolean) {
  agreed.value = agrees
  storage.set(KEY, String(agrees))
}
