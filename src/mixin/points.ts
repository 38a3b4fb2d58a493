import { computed, reactive, ref, shallowRef } from 'vue'
import { getSetting } from '@/api'
import { onShow } from '@/runtime'
import { useUsersStore } from '@/store'
import { isOn } from '@/utils'
import { mostPoints, type PointSettings } from '@/utils/money'

/** What the site's rules let the user spend in points on an order of `amount` yuan. */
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
  // Points come and go without a word to the app, and an order takes them as it is created, paid or not.
  onShow(users.refetchUserinfo)

  const yuan = () => Number(amount()) || 0
  // Kept while the user logs in again, because the chosen points are cut down to the balance.
  const balance = computed<number>((last = 0) => (users.getUserinfo ? Number(users.getUserinfo.point) || 0 : last))
  const minAmount = computed(() => Number(settings.value.user_point_deduct_min_amount) || 0)

  return reactive({
    /** The rules have been asked for. Until then nobody can buy. */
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
