import { reactive, watch } from 'vue'
import { api, ApiError, failureText, isAborted, type Numeric, type Params } from '@/api'
import type { CampaignPrize, LotteryRecord } from '@/api/records/campaign'
import { blockMixin } from '@/mixin'
import { onShow, showModal, showToast } from '@/runtime'
import { useUsersStore } from '@/store'
import { hasPassed, isOn, requireLogin } from '@/utils'

export const LOG_IN_FIRST = { title: '提示', content: '请先登录' }

/**
 * The state of the user's lucky draws. The server selects each prize, and `landOn` moves the board to the prize with
 * that index. `about` is the project to which the draw belongs.
 */
export function useDraw(lottery: LotteryRecord, about: Params, landOn: (index: number) => Promise<void> | undefined) {
  const users = useUsersStore()
  const times = blockMixin(async () => Number((await api.getJoinTimes(lottery.id)).data?.left_join_times) || 0)

  const draw = reactive({
    /** The number of draws left. Undefined for visitors and while it is loading; then only the server checks it. */
    get left(): number | undefined {
      return users.getLogin ? times.data : undefined
    },
    /** True from the tap until the result is shown. */
    isRunning: false,
    prize: undefined as CampaignPrize | undefined,
    showsResult: false,
    recount: () => users.getLogin && times.refetch(),

    async gameStart() {
      if (!(await requireLogin(LOG_IN_FIRST))) return
      if (hasPassed(lottery.end_time)) return showToast('活动已经结束', { mask: true })
      // Load the number again, because a friend may have helped meanwhile.
      if (draw.left === 0) await times.load()
      if (draw.left === 0) return showToast('抽奖次数已用完', { mask: true })
      if (draw.isRunning) return
      draw.isRunning = true
      try {
        const { data } = await api.postGameDo({ activity_id: lottery.id, ...about })
        void draw.recount()
        await show(data ?? {})
      } catch (reason) {
        if (!(reason instanceof ApiError)) throw reason
        if (!isAborted(reason))
          void showModal({ title: '提示', content: failureText(reason), showCancel: false, stays: true })
      } finally {
        draw.isRunning = false
      }
    },
  })

  /** Shows the result of a draw. Without an id, the response was lost, and the prize is found by its title. */
  async function show({ prize_id, prize_title }: { prize_id?: Numeric; prize_title?: string }): Promise<void> {
    const isIt = ({ id, title, is_default }: CampaignPrize) =>
      Number(prize_id) ? String(id) === String(prize_id) : prize_title ? title === prize_title : isOn(is_default)
    const index = lottery.prizes?.findLastIndex(isIt) ?? -1
    if (index < 0)
      return void showModal({ title: '提示', content: '抽奖已完成，请在中奖纪录中查看结果', showCancel: false })
    await landOn(index)
    Object.assign(draw, { prize: lottery.prizes![index], showsResult: true })
  }

  watch(() => users.getUserinfoId, draw.recount, { immediate: true })
  onShow(() => times.status === 'ready' && draw.recount())
  return draw
}
