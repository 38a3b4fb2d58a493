import { reactive } from 'vue'
import { api, showFailure } from '@/api'

/** A captcha's picture, and the key by which the portal knows it. */
export function useCaptcha() {
  const captcha = reactive({ img: '', key: '', loading: false, load, reload })

  /** An earlier picture stays until the new one is there. */
  async function load() {
    captcha.loading = true
    const answer = await api.getCaptcha().catch(showFailure)
    Object.assign(captcha, answer?.data?.captcha ?? { img: '' }, { loading: false })
  }

  function reload() {
    if (captcha.loading) return
    captcha.img = ''
    void load()
  }

  return captcha
}

export type Captcha = ReturnType<typeof useCaptcha>
