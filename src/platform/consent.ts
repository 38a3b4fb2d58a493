import { ref } from 'vue'
import { setting } from '@/setting'
import { storage } from './storage'
import { system } from './system'

const KEY = 'privacyAgreed'
const agreed = ref(storage.get(KEY) === 'true')

/** Whether the app needs the user's consent to the privacy terms. Only iOS requires this. */
function needsConsent() {
  // The consent is part of the guide for new users. The setting `guideNumber` turns both on or off.
  const hasGuide = setting.guideNumber
  return hasGuide && system.info.platform === 'ios'
}

/** Whether the user still has to agree to the privacy terms. Until then, the app must not send any personal data. */
export const isConsentDue = () => needsConsent() && !agreed.value

export function answerConsent(agrees: boolean) {
  agreed.value = agrees
  storage.set(KEY, String(agrees))
}
