import { computed, reactive, ref } from 'vue'
import { api } from '@/api'
import { validReg } from '@/utils/valid-reg'

/**
 * Verifies an e-mail address with a message. `firstText` is the button's text until the first one has been requested.
 */
export function useEmailCheck(firstText: string, address = '') {
  const email = ref(address)
  const sending = ref(false)
  const idleText = ref(firstText)

  /** Requests the message. Resolves to a text for the user. */
  async function send() {
    sending.value = true
    try {
      return `${(await api.getEmailCode(email.value)).message}，请注意查收`
    } finally {
      sending.value = false
      idleText.value = '重新获取邮箱验证'
    }
  }

  return reactive({
    email,
    sending,
    isValid: computed(() => validReg.isEmail.pattern.test(email.value)),
    button: computed(() => (sending.value ? '发送中...' : idleText.value)),
    send,
  })
}
