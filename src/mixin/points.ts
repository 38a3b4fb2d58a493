import { computed, reactive, ref, shallowRef } from 'vue'
import { getSetting } from '@/api'
import { onShow } from '@/runtime'
import { useUsersStore } from '@/store'
import { isOn } from '@/utils'
import { mostPoints, type PointSettings } from '@/utils/money'

/**
 * Returns how many points the user can spend on an order, and the site's rules for this. `amount` returns the price in
 * yuan.
 */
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
  // The server deducts points when an order is created, even if the user returns without paying.
  onShow(users.refetchUserinfo)

  const yuan = () => Number(amount()) || 0
  // While the user logs in again, keep the last balance. With 0, the form would reset the entered points.
  const balance = computed<number>((last = 0) => (users.getUserinfo ? Number(users.getUserinfo.point) || 0 : last))
  const minAmount = computed(() => Number(settings.value.user_point_deduct_min_amount) || 0)

  return reactive({
    /** False until the site's rules have loaded or failed to load. The user cannot order before that. */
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
