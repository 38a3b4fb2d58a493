import { reactive, watch } from 'vue'
import { api, ApiError, failureText, isAborted, type Numeric, type Params } from '@/api'
import type { CampaignPrize, LotteryRecord } from '@/api/records/campaign'
import { blockMixin } from '@/mixin'
import { onShow, showModal, showToast } from '@/runtime'
import { useUsersStore } from '@/store'
import { hasPassed, isOn, requireLogin } from '@/utils'

export const LOG_IN_FIRST = { title: '提示', content: '请先登录' }

/**
 * The user's draws. The server chooses each prize; `landOn` moves the board to the prize of that index. `about` names
 * the project that the draw belongs to.
 */
export function useDraw(lottery: LotteryRecord, about: Params, landOn: (index: number) => Promise<void> | undefined) {
  const users = useUsersStore()
  const times = blockMixin(async () => Number((await api.getJoinTimes(lottery.id)).data?.left_join_times) || 0)

  const draw = reactive({
    /** Not known of a visitor, nor until it is counted; the server decides then, too. */
    get left(): number | undefined {
      return users.getLogin ? times.data : undefined
    },
    /** From the tap until the result shows. */
    isRunning: false,
    prize: undefined as CampaignPrize | undefined,
    showsResult: false,
    recount: () => users.getLogin && times.refetch(),

    async gameStart() {
      if (!(await requireLogin(LOG_IN_FIRST))) return
      if (hasPassed(lottery.end_time)) return showToast('活动已经结束', { mask: true })
      // A friend may have helped since.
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

  /** Without an id the answer was lost, and the prize is known by its title. */
  async function show({ prize_id, prize_title }: { prize_id?: Numeric; prize_title?: string }): Promise<void> {
    const isIt = ({ id, title, is_default }: CampaignPrize) =>
      prize_id ? String(id) === String(prize_id) : prize_title ? title === prize_title : isOn(is_default)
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
