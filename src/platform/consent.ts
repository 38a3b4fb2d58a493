import { ref } from 'vue'
import { setting } from '@/setting'
import { storage } from './storage'
import { system } from './system'

const KEY = 'privacyAgreed'
const agreed = ref(storage.get(KEY) === 'true')

/** iOS asks for consent to the privacy terms. Until it is given, nobody may learn of this phone or its user. */
export const isConsentDue = () => setting.guideNumber && system.info.platform === 'ios' && !agreed.value

export function answerConsent(agrees: boolean) {
  agreed.value = agrees
  storage.set(KEY, String(agrees))
}
