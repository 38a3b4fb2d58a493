import { computed, reactive } from 'vue'
import { api, isAborted, type Params } from '@/api'
import { onLoad, router, showLoading, showToast, usePage } from '@/runtime'
import { balanceText } from '@/utils'
import { resumable } from './resumable'

/** Creates an order and opens the checkout, which after paying returns past the page that sold it. */
export async function checkOut({ user_point, ...order }: Params, loading: string) {
  const creating = api.postOrderCreate({ ...order, ...(Number(user_point) > 0 && { user_point }) })
  showLoading(loading)
  try {
    const { order_no } = (await creating).data
    await router.push({ name: 'mainPayPay', query: { order_no, backIndex: 2 } })
  } catch (reason) {
    if (!isAborted(reason)) showToast('订单创建失败', { mask: true })
  }
}

/** The pages that sell a promotion: they show the balance, create an order and hand it to the checkout. */
export function orderMixin(btn_text = '') {
  const host = usePage()
  const { id, object_type } = host.query
  const state = reactive({
    /** What the order is for. */
    id,
    object_type,
    btn_text,
    /** The page clears it once a plan is chosen. */
    btnDisabled: true,
    /** Unknown until loaded. */
    balance: undefined as number | undefined,
    rmb: computed((): string => balanceText(state.balance)),
    /** The points that the user chose to deduct. */
    user_point: 0,
    getUserBalance,
    pointEmitFun,
    createOrder,
  })

  async function getUserBalance(): Promise<void> {
    const answer = await resumable(host, () => api.getUserBalance()).catch(() => undefined)
    if (answer) state.balance = Number(answer.data?.balance) || 0
  }

  function pointEmitFun({ user_point }: { user_point: number }): void {
    state.user_point = user_point
  }

  let underWay = false

  /** One at a time, whatever the page has done to the button meanwhile. */
  async function createOrder(order: Params): Promise<void> {
    if (underWay) return
    underWay = true
    const { btn_text: idleText, user_point } = state
    Object.assign(state, { btnDisabled: true, btn_text: '提交中...' })
    await checkOut({ ...order, user_point }, '提交中...')
    underWay = false
    Object.assign(state, { btnDisabled: false, btn_text: idleText })
  }

  onLoad(getUserBalance)
  return state
}

export type OrderPage = ReturnType<typeof orderMixin>
