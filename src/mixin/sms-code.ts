import { computed, onBeforeUnmount, reactive, ref } from 'vue'
import { api, failureText, settingValue } from '@/api'
import { showToast } from '@/runtime'
import { isOn } from '@/utils'
import { cleanText } from '@/utils/clean-text'
import { validReg } from '@/utils/valid-reg'
import { useCaptcha } from './captcha'
import { useCountdown } from './countdown'

interface SmsCodeOptions {
  phone(): string
  /** What the user needs the SMS code for, as the server names it. By default this is "login". */
  type?: string
  /** Only needed if the phone number is a field of a `v-form`. Resolves when the form has validated this field. */
  checked?(): Promise<unknown> | undefined
  /** Only needed if the phone number is a field of a `v-form`. Returns whether the form shows an error for it. */
  isRefused?(): boolean
}

/** Creates the state and methods of a button that requests an SMS code. */
export function useSmsCode({ phone, type, checked, isRefused }: SmsCodeOptions) {
  const { running, count, start } = useCountdown()
  const label = computed(() => (count.value ? `${count.value}秒后重新发送` : '获取验证码'))
  const pictureStep = ref(false)
  const pictureCode = ref('')
  const captcha = useCaptcha()

  let gone = false
  onBeforeUnmount(() => (gone = true))

  function refusal(): string | undefined {
    if (!validReg.isTel.pattern.test(phone())) return validReg.isTel.message
    if (isRefused?.()) return '手机号码有误，请重新填写'
    if (running.value) return '验证码正在发送中，请勿频繁操作。'
    if (pictureStep.value && !pictureCode.value) return '请输入图形验证码'
  }

  async function request() {
    const [asksCaptcha] = await Promise.all([settingValue('control.mobile_secondary_verify').then(isOn), checked?.()])
    if (gone) return
    // Do not await anything between `refusal` and `send`. Otherwise, both taps of a double tap would request a code.
    const refused = refusal()
    if (refused) return showToast(refused)
    if (pictureStep.value || !asksCaptcha) return send()
    pictureCode.value = ''
    pictureStep.value = true
    await captcha.load()
  }

  async function send() {
    const proof = pictureStep.value && { captcha: cleanText(pictureCode.value), captcha_key: captcha.key }
    start()
    pictureStep.value = false
    await api.getSmsCode({ phone: phone(), type: type || 'login', ...proof }).then(
      () => showToast('验证码已发送，请注意查收。'),
      (reason) => showToast(failureText(reason) || '获取验证码失败！'),
    )
  }

  function leavePictureCode() {
    if (pictureStep.value && pictureCode.value) void request()
  }

  return reactive({ running, label, pictureStep, pictureCode, captcha, request, leavePictureCode })
}
