import { api } from '@/api'
import type { ListingType, ManagedListingRecord } from '@/api/records/listing'
import { blockMixin } from '@/mixin'
import { hideLoading, router, showActionSheet, showLoading, showToast, type RouteName } from '@/runtime'
import { askAndPost, isOn } from '@/utils'
import { markets } from '@/utils/market'

const PROMOTIONS = { top: '置顶', refresh: '刷新' }
type Promotion = keyof typeof PROMOTIONS

const NOTICE = { duration: 2000, mask: true }

/** Actions that the page implements. */
interface PageActions {
  edit(row: ManagedListingRecord): void
  remove(row: ManagedListingRecord): void
}

/** Shows the keys of `actions` in an action sheet, and runs the selected action. */
async function choose(actions: Record<string, () => unknown>) {
  const chosen = await showActionSheet(Object.keys(actions))
  if (chosen !== undefined) await Object.values(actions)[chosen]?.()
}

/** Returns the handlers for the buttons of the user's own listings. */
export function useOperations(object_type: ListingType, pageActions: PageActions) {
  const market = markets[object_type]

  const countFreeUses = (type: Promotion) => {
    const count = blockMixin(async () => Number((await api.getResourceNum({ object_type, type })).data?.num) || 0)
    void count.load()
    return count
  }
  /** The remaining free uses: loaded once, then counted down here. */
  const freeUses = { top: countFreeUses('top'), refresh: countFreeUses('refresh') }

  /** Resolves to undefined if the count cannot be loaded, because with 0 the user would be asked to pay. */
  async function freeUsesLeft(type: Promotion) {
    const count = freeUses[type]
    if (count.data === undefined) {
      showLoading('加载中', { mask: true })
      // Another load may have replaced this one, for example after a login. Wait for that one, too.
      do await count.load()
      while (count.status === 'loading')
      hideLoading()
    }
    return count.data
  }

  async function promoteForFree({ id, title }: ManagedListingRecord, type: Promotion) {
    const name = PROMOTIONS[type]
    const left = await freeUsesLeft(type)
    if (left === undefined) return
    if (left < 1) return showToast(`您免费${name}次数不足，请使用付费${name}!`, NOTICE)
    await askAndPost({
      ask: { title: title ? `${name}: ${title}` : name, content: `您还有${left}次${name}，确定要${name}吗？` },
      post: () => market[type]({ id }),
      loading: '提交中',
      done: `免费${name}成功!`,
      failed: (reason) => `免费${name}失败!${reason}`,
      toast: NOTICE,
      after: () => void (freeUses[type].data = left - 1),
    })
  }

  const markDealt = ({ id, title }: ManagedListingRecord) =>
    askAndPost({
      ask: { title: '提醒', content: `确定设置${title || '该房源'}为${market.dealt.word}状态吗？` },
      post: () => market.deal({ id, type: 'date_deal', value: 1 }),
      done: '设置成功',
      toast: { duration: 2000 },
    })

  const buy =
    (name: RouteName, { id, title }: ManagedListingRecord) =>
    () =>
      router.push({ name, query: { id, object_type }, given: { values: { title } } })

  return {
    refresh: (row: ManagedListingRecord) =>
      choose({
        免费刷新: () => promoteForFree(row, 'refresh'),
        预约刷新: buy('mainRefreshReserve', row),
        智能刷新: buy('mainRefreshZhineng', row),
      }),
    top: (row: ManagedListingRecord) =>
      choose({ 免费置顶: () => promoteForFree(row, 'top'), 付费置顶: buy('mainTopPay', row) }),
    more: (row: ManagedListingRecord) =>
      choose({
        标题描红: buy('mainTitleredList', row),
        推荐标记: buy('mainRecommendList', row),
        [market.dealt.word]: () => markDealt(row),
        修改: () => pageActions.edit(row),
        删除: () => pageActions.remove(row),
        ...(isOn(row.is_draft) && { 发布: buy('mainPublishResfee', row) }),
      }),
  }
}
