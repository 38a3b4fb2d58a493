import { computed, reactive, ref, shallowRef } from 'vue'
import { getSetting } from '@/api'
import { onShow } from '@/runtime'
import { useUsersStore } from '@/store'
import { isOn } from '@/utils'
import { mostPoints, type PointSettings } from '@/utils/money'

/** How many points the user may spend on an order of `amount` yuan. */
export function usePoints(amount: () => unknown) {
  const users = useUsersStore()
  const settings = shallowRef<PointSettings>({})
  const known = ref(false)
  getSetting<PointSettings>({ key: 'points' })
    .then(
      ({ data }) => (settings.value = data ?? {}),
      (reason) => console.warn(reason),
    )
    .finally(() => (known.value = true))
  // The server changes the points without telling the app: creating an order uses them, even if it is never paid.
  onShow(users.refetchUserinfo)

  const yuan = () => Number(amount()) || 0
  // Kept while the user logs in again, because the chosen points are cut down to the balance.
  const balance = computed<number>((last = 0) => (users.getUserinfo ? Number(users.getUserinfo.point) || 0 : last))
  const minAmount = computed(() => Number(settings.value.user_point_deduct_min_amount) || 0)

  return reactive({
    /** Whether the request for the rules has ended. Until then the user cannot buy. */
    known,
    offered: computed(() => isOn(settings.value.user_point_deduct_switch)),
    yuanPerPoint: computed(() => Number(settings.value.user_point_money_rate) || 0),
    balance,
    minAmount,
    blocked: computed(() => yuan() < minAmount.value),
    most: computed(() => mostPoints(balance.value, yuan(), settings.value)),
  })
}

export type Points = ReturnType<typeof usePoints>
