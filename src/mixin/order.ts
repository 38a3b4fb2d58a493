import { computed, reactive } from 'vue'
import { api, type Params } from '@/api'
import type { OrderRecord } from '@/api/records/order'
import { onShow, router, usePage } from '@/runtime'
import { useUsersStore } from '@/store'
import { askAndPost, balanceText } from '@/utils'
import { blockMixin } from './block'

const SUBMITTING = '提交中...'

interface Sale {
  loading?: string
  /** How a refusal is shown. */
  failed?: Parameters<typeof askAndPost>[0]['failed']
  /** How many pages the checkout goes back once the order is paid. */
  backIndex?: number
}

export const openCheckOut = ({ order_no }: Partial<OrderRecord>, backIndex = 2) =>
  router.push({ name: 'mainPayPay', query: { order_no, backIndex } })

/** Creates an order. Resolves to undefined if the server refuses it. */
export async function createOrder({ user_point, ...order }: Params, { loading, failed }: Sale) {
  let created: Pick<OrderRecord, 'order_no'> | undefined
  async function post() {
    created = (await api.postOrderCreate({ ...order, ...(Number(user_point) > 0 && { user_point }) })).data
  }
  await askAndPost({ post, loading, failed, toast: { mask: true } })
  // The order has used points. Or it was refused because the profile is stale: too few points, or a VIP already.
  void useUsersStore().refetchUserinfo()
  return created
}

/** Creates an order and opens the checkout. Every purchase uses this. */
export async function checkOut(order: Params, sale: Sale) {
  const created = await createOrder(order, sale)
  if (created) await openCheckOut(created, sale.backIndex)
}

/** The user's wallet. Refetched whenever the page is shown, because other pages and phones change it too. */
export function useWallet() {
  const wallet = blockMixin(async () => (await api.getUserBalance()).data, { failed: '获取余额失败' })
  onShow(wallet.refetch)
  return wallet
}

/** The state of pages that sell promotions: they show the balance, create an order and open the checkout. */
export function orderMixin(btn_text = '') {
  const host = usePage()
  const { id, object_type } = host.query
  const wallet = useWallet()
  const state = reactive({
    /** The promoted record. */
    id,
    object_type,
    /** The record's name, for the order's title. */
    name: undefined as string | undefined,
    btn_text,
    /** The page sets it to false when a plan is selected. */
    btnDisabled: true,
    wallet,
    rmb: computed(() => balanceText(wallet.data && (Number(wallet.data.balance) || 0))),
    /** The points that the user wants to spend; undefined until they have been offered. */
    user_point: undefined as number | undefined,
    pointEmitFun,
    createOrder: submit,
  })

  function pointEmitFun({ user_point }: { user_point: number }): void {
    state.user_point = user_point
  }

  async function submit(order: Params): Promise<void> {
    if (state.btn_text === SUBMITTING) return
    const { btn_text: idleText, name, user_point } = state
    const title = [name, order.title].filter(Boolean).join(' ') || undefined
    Object.assign(state, { btnDisabled: true, btn_text: SUBMITTING })
    await checkOut({ ...order, title, user_point }, { loading: SUBMITTING, failed: '订单创建失败' })
    Object.assign(state, { btnDisabled: false, btn_text: idleText })
  }

  return state
}

export type OrderPage = ReturnType<typeof orderMixin>
