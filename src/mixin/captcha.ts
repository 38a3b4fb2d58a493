import { reactive } from 'vue'
import { api, showFailure } from '@/api'

/** The picture of a captcha, and the portal's key for it. */
export function useCaptcha() {
  const captcha = reactive({ img: '', key: '', loading: false, load, reload })

  /** Loads a new picture, and keeps the old one until then. */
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
