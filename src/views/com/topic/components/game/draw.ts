import { reactive, watch } from 'vue'
import { api, ApiError, failureText, isAborted, type Numeric, type Params } from '@/api'
import type { CampaignPrize, LotteryRecord } from '@/api/records/campaign'
import { blockMixin } from '@/mixin'
import { showModal, showToast, usePage } from '@/runtime'
import { useUsersStore } from '@/store'
import { isOn, requireLogin, timeOf } from '@/utils'

export const LOG_IN_FIRST = { title: '提示', content: '请先登录' }

/**
 * The user's draws. The server chooses each prize; `landOn` moves the board to the prize of that index. `about` names
 * the project that the draw belongs to.
 */
export function useDraw(lottery: LotteryRecord, about: Params, landOn: (index: number) => Promise<void> | undefined) {
  const page = usePage()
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
    recount: () => users.getLogin && times.load(),

    async gameStart() {
      if (!(await requireLogin(LOG_IN_FIRST))) return
      if (draw.left === 0) return showToast('抽奖次数已用完', { mask: true })
      if (Date.now() > timeOf(lottery.end_time)) return showToast('活动已经结束', { mask: true })
      if (draw.isRunning) return
      draw.isRunning = true
      let wonBefore: number | undefined
      /** What is left, and the prize that has come since the first look. */
      async function trace() {
        const own = { activity_id: lottery.id, user_id: users.getUserinfoId, order: 'id.desc' }
        const quiet = { keep: true, quiet: true }
        const [counted, prizes] = await Promise.all([
          api.getJoinTimes(lottery.id, quiet),
          api.getMainApplyLottery(own, quiet),
        ])
        const left = counted.data?.left_join_times
        const { id = 0, prize_title } = prizes.data?.[0] ?? {}
        // Without a limit nothing is counted, and a draw that wins nothing leaves nothing behind.
        if (id === wonBefore && Number(left) < 0) return undefined
        wonBefore ??= id
        return { data: { left, prize_title: id === wonBefore ? undefined : prize_title } }
      }
      try {
        const { data } = await api.postGameDo({ activity_id: lottery.id, ...about }, { trace })
        void draw.recount()
        await show(data ?? {})
      } catch (reason) {
        if (!(reason instanceof ApiError)) throw reason
        if (!isAborted(reason)) void showModal({ title: '提示', content: failureText(reason), stays: true })
      } finally {
        draw.isRunning = false
      }
    },
  })

  /** Without an id the answer was lost: the prize is known by its title, or none was won. */
  async function show({ prize_id, prize_title }: { prize_id?: Numeric; prize_title?: string }): Promise<void> {
    const isIt = ({ id, title, is_default }: CampaignPrize) =>
      prize_id ? String(id) === String(prize_id) : prize_title ? title === prize_title : isOn(is_default)
    const index = lottery.prizes?.findLastIndex(isIt) ?? -1
    if (index < 0)
      return void showModal({ title: '提示', content: '抽奖已完成，请在中奖纪录中查看结果', showCancel: false })
    const prize = lottery.prizes![index]!
    if (page.state.shown) await landOn(index)
    if (page.state.shown) return void Object.assign(draw, { prize, showsResult: true })
    const content = isOn(prize.is_default) ? '很遗憾 未中奖!' : `恭喜你 中奖了! ${prize.title}`
    void showModal({ title: '抽奖结果', content, showCancel: false })
  }

  watch(() => users.getUserinfoId, draw.recount, { immediate: true })
  return draw
}
