import { computed, reactive, ref, shallowRef } from 'vue'
import { getSetting } from '@/api'
import { onShow } from '@/runtime'
import { useUsersStore } from '@/store'
import { isOn } from '@/utils'
import { mostPoints, type PointSettings } from '@/utils/money'

/**
 * Returns how many points the user may spend on an order, and the site's rules for this. `amount` returns the price of
 * the order in yuan.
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
  // Refetch the user's points whenever the page is shown, because they may have changed. For example, creating an order
  // uses up points, even if the user never pays the order.
  onShow(users.refetchUserinfo)

  const yuan = () => Number(amount()) || 0
  // Keep the user's last points balance while they log in again. If the balance were 0 for a moment, the app would also
  // set the number of points that they want to spend on this order to 0.
  const balance = computed<number>((last = 0) => (users.getUserinfo ? Number(users.getUserinfo.point) || 0 : last))
  const minAmount = computed(() => Number(settings.value.user_point_deduct_min_amount) || 0)

  return reactive({
    /** Whether the request for the site's rules about points has ended. Until then, the user cannot place an order. */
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
