import { computed, reactive, ref } from 'vue'
import { api } from '@/api'
import type { SpecialRoomRecord } from '@/api/records/offer'
import type { DetailPage } from '@/mixin'
import { onShow, showToast } from '@/runtime'
import { useUsersStore } from '@/store'
import { askAndPost, isAhead, requireLogin } from '@/utils'
import { saleState } from './special-room'

/** The flash sale of the room on a detail page: its state for the user, and the action to buy the room. */
export function useFlashSale(page: DetailPage<SpecialRoomRecord>) {
  const users = useUsersStore()
  const saler = ref(false)

  const waiting = computed(() => isAhead(page.detail.date_start))
  const enroll = computed(
    () =>
      users.getLogin && !!page.detail.enrolls?.some(({ user_id }) => String(user_id) === String(users.getUserinfoId)),
  )

  // The checkout also returns when it has taken no money, so only the server knows whether the user has reserved. The
  // full reload hides the button until then, because a second tap would pay for a second reservation.
  onShow(() => page.host.isReLoad && void page.detailData())

  async function grab() {
    if (!(await requireLogin({ title: '温馨提示', content: '请先登录！' }))) return
    if (!enroll.value) return showToast('您尚未预约该特价房，不可执行秒杀操作')
    return askAndPost({
      post: () => api.postHousesSpecialSpike({ house_special_id: page.detail.id }),
      done: '秒杀成功，请及时根据指引完成线下对接！',
      failed: (reason) => `秒杀失败，${reason}`,
      toast: { icon: 'none' },
      after: () => (saler.value = true),
    })
  }

  return reactive({
    waiting,
    state: computed(() => saleState(page.detail, { waiting: waiting.value, enroll: enroll.value, saler: saler.value })),
    grab,
  })
}
