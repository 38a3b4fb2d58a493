import { computed, reactive, ref, shallowRef } from 'vue'
import { getSetting } from '@/api'
import { onShow } from '@/runtime'
import { useUsersStore } from '@/store'
import { isOn } from '@/utils'
import { mostPoints, type PointSettings } from '@/utils/money'

/**
 * Returns how many of their points the user can use to pay a part of an order, and the site's rules for this. `amount`
 * returns the price of the order in yuan.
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
  // Refetch the user's points whenever the page is shown, because they may have changed. For example, the server
  // deducts the points as soon as the user creates an order, even if the user never pays the order.
  onShow(users.refetchUserinfo)

  const yuan = () => Number(amount()) || 0
  // If the user's session expires, the app does not know their points balance until they log in again. Keep the last
  // known balance for that time. If it became 0, the form would also reset the number of points that the user has
  // entered for this order.
  const balance = computed<number>((last = 0) => (users.getUserinfo ? Number(users.getUserinfo.point) || 0 : last))
  const minAmount = computed(() => Number(settings.value.user_point_deduct_min_amount) || 0)

  return reactive({
    /**
     * False until the site's rules for paying with points have loaded or failed to load. The user cannot order before
     * that.
     */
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
