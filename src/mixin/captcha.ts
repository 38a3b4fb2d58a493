import { reactive } from 'vue'
import { api, showFailure } from '@/api'

/** Creates the state of a captcha: its picture, and the `key` by which the server knows the picture. */
export function useCaptcha() {
  const captcha = reactive({ img: '', key: '', loading: false, load, reload })

  /** Loads a new captcha. The old picture stays visible until the new one has loaded. */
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
