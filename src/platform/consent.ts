import { ref, watch } from 'vue'
import { setting } from '@/setting'
import { storage } from './storage'

const KEY = 'privacyAgreed'
const agreed = ref(storage.get(KEY) === 'true')

/**
 * Whether the user still has to agree to the privacy terms. Until then, the app must not read or send any data about
 * the user or the phone. The question is part of the guide for new users, so `guideNumber` turns both on or off.
 */
export const isConsentDue = () => setting.guideNumber && !agreed.value

/** Resolves when the user has agreed to the privacy terms, or at once if they have done so before. */
export const whenAgreed = () =>
  new Promise<void>((resolve) => watch(isConsentDue, (isDue) => isDue || resolve(), { immediate: true }))

export function answerConsent(agrees: boolean) {
  agreed.value = agrees
  storage.set(KEY, String(agrees))
}
