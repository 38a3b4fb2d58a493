import { computed, reactive } from 'vue'
import { getSetting } from '@/api'
import { system } from '@/platform/system'
import { onShow } from '@/runtime'
import { useUsersStore } from '@/store'
import { isOn } from '@/utils'
import { mostPoints, type PointSettings } from '@/utils/money'
import { sideLoad } from './block'

/**
 * Returns how many points the user can spend on an order, and the site's rules for this. `amount` returns the price in
 * yuan.
 */
export function usePoints(amount: () => unknown) {
  const users = useUsersStore()
  const rules = sideLoad(() => getSetting<PointSettings>({ key: 'points' }), { failed: '' })
  const settings = computed(() => rules.data ?? {})
  // Refetch the user's points, which are part of their profile. The server deducts points when it creates an order,
  // even if the user then returns without paying.
  onShow(users.refetchUserinfo)

  const yuan = () => Number(amount()) || 0
  const balance = computed<number>((lastBalance = 0) => {
    const user = users.getUserinfo
    // When the login expires, keep the balance, because a balance of 0 would clear the points the user has entered.
    if (!user) return lastBalance
    return Number(user.point) || 0
  })
  const minAmount = computed(() => Number(settings.value.user_point_deduct_min_amount) || 0)

  return reactive({
    /** False until the site's rules have loaded or failed to load. The user cannot order before that. */
    known: computed(() => rules.status === 'ready' || rules.status === 'error'),
    /** False on iPhones. Their checkout takes no payment, so the user would lose the points. */
    offered: computed(() => !system.isIOS() && isOn(settings.value.user_point_deduct_switch)),
    yuanPerPoint: computed(() => Number(settings.value.user_point_money_rate) || 0),
    balance,
    minAmount,
    blocked: computed(() => yuan() < minAmount.value),
    most: computed(() => mostPoints(balance.value, yuan(), settings.value)),
  })
}

export type Points = ReturnType<typeof usePoints>
