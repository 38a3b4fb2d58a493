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
  /** The text or dialog that the user sees if the server refuses the order. See `askAndPost`. */
  failed?: Parameters<typeof askAndPost>[0]['failed']
  /** The number of pages that the app goes back after the user has paid on the checkout page. */
  backIndex?: number
}

export const openCheckOut = ({ order_no }: Partial<OrderRecord>, backIndex = 2) =>
  router.push({ name: 'mainPayPay', query: { order_no, backIndex } })

/** Creates an order. If this fails, shows the reason and resolves to undefined. */
export async function createOrder({ user_point, ...order }: Params, { loading, failed }: Sale) {
  let created: Pick<OrderRecord, 'order_no'> | undefined
  async function post() {
    created = (await api.postOrderCreate({ ...order, ...(Number(user_point) > 0 && { user_point }) })).data
  }
  await askAndPost({ post, loading, failed, toast: { mask: true } })
  // Refetch the user's points. The order may have used some, or may have failed because the user had too few.
  void useUsersStore().refetchUserinfo()
  return created
}

/** Creates an order and opens the checkout page. Use this function for everything that the user can buy. */
export async function checkOut(order: Params, sale: Sale) {
  const created = await createOrder(order, sale)
  if (created) await openCheckOut(created, sale.backIndex)
}

/** Loads the balance of the user's wallet, and refetches it whenever the page is shown. */
export function useWallet() {
  const wallet = blockMixin(async () => (await api.getUserBalance()).data, { failed: '获取余额失败' })
  onShow(wallet.refetch)
  return wallet
}

/**
 * Creates the state of a page that sells account upgrades or promotions, such as a place at the top of the search
 * results.
 */
export function orderMixin(btn_text = '') {
  const host = usePage()
  const { id, object_type } = host.query
  const wallet = useWallet()
  const state = reactive({
    /** The id of the record that the user pays to promote or publish, such as a listing. */
    id,
    object_type,
    /** The name of the record that the user pays to promote, such as a listing. Used in the order's title. */
    name: undefined as string | undefined,
    btn_text,
    /** True until the user selects an offer, for example a promotion for 7 days. */
    btnDisabled: true,
    wallet,
    rmb: computed(() => balanceText(wallet.data && (Number(wallet.data.balance) || 0))),
    /**
     * The number of points that the user spends on the order. Undefined until the site's rules for paying with points
     * have loaded.
     */
    user_point: undefined as number | undefined,
    pointEmitFun({ user_point }: { user_point: number }): void {
      state.user_point = user_point
    },
    createOrder: submit,
  })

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
