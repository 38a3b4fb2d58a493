import { reactive } from 'vue'
import { api, showFailure, type ApiError, type Id } from '@/api'
import { hideToast, showModal, usePage } from '@/runtime'
import { askAndPost, getStore, requireLogin } from '@/utils'

const READY = '马上领取'
const WRONG_PASSPHRASE = '口令错误'

/** Opens an envelope and collects its money. Calls `changed` after each of the two. */
export function useOpening(activityId: () => Id, changed: () => unknown) {
  const { object_type, object_id } = usePage().query

  const opening = reactive({
    disabled: false,
    /** The amount, as a text from the server. */
    openData: '',
    show: false,
    bun_text: READY,

    async formFun(envelope_code: string) {
      if (!(await requireLogin()) || opening.disabled) return
      opening.disabled = true
      const open_id = getStore<string>('openid') || undefined
      async function post() {
        const params = { activity_id: activityId(), envelope_code, trans_type: 1, object_type, object_id, open_id }
        const { message, data } = await api.postEnvelopeOpen(params)
        // Without a message, the response was lost, and `data` is the record that was found instead.
        Object.assign(opening, { openData: message ?? String(data?.envelope_amount), bun_text: READY, show: true })
      }
      let refusal = ''
      const isOpened = await askAndPost({
        post,
        loading: '拆红包中',
        failed: (reason) => (refusal = reason),
        toast: { mask: true },
      })
      if (isOpened) void changed()
      // The envelope may have been opened before, and its money may still wait. The payout would cover the toast.
      else if (!refusal.includes(WRONG_PASSPHRASE)) await opening.getFun(true)
      opening.disabled = false
    },

    async getFun(isSilent = false) {
      if (opening.bun_text !== READY) return
      opening.bun_text = '领取中...'
      const answer = await api.postEnvelopePick({ activity_id: activityId() }).catch((reason: ApiError) => {
        if (!isSilent) showFailure(reason)
        // The user may have collected the money on another phone. Let the list show whether there is still any.
        if (reason.kind === 'refused') {
          opening.show = false
          changed()
        }
      })
      opening.bun_text = answer ? '领取成功' : READY
      if (!answer) return
      opening.show = false
      // Hide the message that the envelope could not be opened a second time.
      hideToast()
      void showModal({ title: '提示', content: answer.message ?? '红包已存入您的钱包', showCancel: false })
      changed()
    },
  })
  return opening
}
