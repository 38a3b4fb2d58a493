import { computed, reactive } from 'vue'
import { api, type Params } from '@/api'
import type { OrderRecord } from '@/api/records/order'
import { router, showModal, usePage, type Page } from '@/runtime'
import { askAndPost, balanceText } from '@/utils'
import { sideLoad } from './block'

const SUBMITTING = '提交中...'

interface Sale {
  loading?: string
  /** How a refusal is told. */
  failed?: Parameters<typeof askAndPost>[0]['failed']
  /** How many pages the checkout goes back once the order is paid. */
  backIndex?: number
}

/** Opens the checkout. Whoever has left the page that sold the order is told of it, and need not pay at once. */
export async function openCheckOut(seller: Page | undefined, { order_no }: Partial<OrderRecord>, backIndex = 2) {
  const isThere = seller?.state.shown
  const question = { title: '订单已生成', content: '现在就去支付吗？也可以稍后在我的订单中支付', stays: true }
  if (!isThere && !(await showModal(question))) return
  await router.push({ name: 'mainPayPay', query: { order_no, backIndex: isThere ? backIndex : 1 } })
}

/** The pages on which an order is being created. */
const selling = new WeakSet<Page>()

/** Creates the order that `choose` gives, if any: one at a time for each page. */
export async function createOrder(
  seller: Page,
  choose: () => Params | undefined | Promise<Params | undefined>,
  sale: Sale,
) {
  if (selling.has(seller)) return undefined
  selling.add(seller)
  let created: Pick<OrderRecord, 'order_no'> | undefined
  async function post() {
    // Without a wait where there is none: a post that begins later would tell of itself in place of the sale.
    const choice = choose()
    const { user_point, ...order } = (choice instanceof Promise ? await choice : choice) ?? {}
    // What depends on more than the tap may come late, and nothing is bought for whoever has left.
    if (!order.good_type || !seller.state.shown) return
    created = (await api.postOrderCreate({ ...order, ...(Number(user_point) > 0 && { user_point }) })).data
  }
  await askAndPost({ post, loading: sale.loading, failed: sale.failed, toast: { mask: true } }).finally(() =>
    selling.delete(seller),
  )
  return created
}

/** The one way to spend: creates an order, and opens the checkout. */
export async function checkOut(seller: Page, choose: Parameters<typeof createOrder>[1], sale: Sale) {
  const created = await createOrder(seller, choose, sale)
  if (created) await openCheckOut(seller, created, sale.backIndex)
}

/** The pages that sell a promotion: they show the balance, create an order and hand it to the checkout. */
export function orderMixin(btn_text = '') {
  const host = usePage()
  const { id, object_type } = host.query
  const wallet = sideLoad(() => api.getUserBalance())
  const state = reactive({
    /** What the order is for. */
    id,
    object_type,
    btn_text,
    /** The page clears it once a plan is chosen. */
    btnDisabled: true,
    wallet,
    rmb: computed(() => balanceText(wallet.data && (Number(wallet.data.balance) || 0))),
    /** The points that the user chose to deduct; unknown until they have been offered. */
    user_point: undefined as number | undefined,
    pointEmitFun,
    createOrder: submit,
  })

  function pointEmitFun({ user_point }: { user_point: number }): void {
    state.user_point = user_point
  }

  async function submit(order: Params): Promise<void> {
    if (state.btn_text === SUBMITTING) return
    const { btn_text: idleText, user_point } = state
    Object.assign(state, { btnDisabled: true, btn_text: SUBMITTING })
    await checkOut(host, () => ({ ...order, user_point }), { loading: SUBMITTING, failed: '订单创建失败' })
    Object.assign(state, { btnDisabled: false, btn_text: idleText })
  }

  return state
}

export type OrderPage = ReturnType<typeof orderMixin>
