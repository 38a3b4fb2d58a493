import { reactive } from 'vue'
import { api, type Id } from '@/api'
import { showModal, usePage } from '@/runtime'
import { useUsersStore } from '@/store'
import { askAndPost, getStore, requireLogin } from '@/utils'

const READY = '马上领取'

/** Opening an envelope and picking its money. `changed` follows each. */
export function useOpening(activityId: () => Id, changed: () => unknown) {
  const page = usePage()
  const { object_type, object_id } = page.query
  const users = useUsersStore()

  /** The money that the user has won here, as the answer that opens the envelope words it. */
  async function trace() {
    const query = { activity_id: activityId(), p: 50, type: 1, order: 'created_at.desc' }
    const { data } = await api.getEnvelopeRecords(query, { keep: true })
    const own = data?.find(({ user }) => String(user?.id) === String(users.getUserinfoId))
    return { message: own && String(own.envelope_amount) }
  }

  const opening = reactive({
    disabled: false,
    /** The amount, as the server words it. */
    openData: '',
    show: false,
    bun_text: READY,

    async formFun(envelope_code: string) {
      if (!(await requireLogin()) || opening.disabled) return
      opening.disabled = true
      const open_id = getStore<string>('openid') || undefined
      async function post() {
        const params = { activity_id: activityId(), envelope_code, trans_type: 1, object_type, object_id, open_id }
        const { message } = await api.postEnvelopeOpen(params, { trace })
        Object.assign(opening, { openData: message, bun_text: READY, show: true })
        if (!page.state.shown)
          void showModal({ title: '恭喜你获得现金红包', content: `${message}元，请回到活动页领取`, showCancel: false })
      }
      await askAndPost({ post, loading: '拆红包中', toast: { mask: true } })
      // After a refusal too: it may have been opened before, and its money may still wait.
      void changed()
      opening.disabled = false
    },

    async getFun() {
      if (opening.bun_text !== READY) return
      opening.bun_text = '领取中...'
      // A refusal has been toasted.
      const answer = await api.postEnvelopePick({ activity_id: activityId() }).catch(() => undefined)
      opening.bun_text = answer ? '领取成功' : READY
      if (!answer) return
      opening.show = false
      void showModal({ title: '提示', content: answer.message ?? '红包已存入您的钱包', showCancel: false })
      changed()
    },
  })
  return opening
}
