import { computed, reactive, ref, shallowRef } from 'vue'
import { api, failureText } from '@/api'
import type { HouseRecord } from '@/api/records/house'
import type { RankRecord } from '@/api/records/search'
import { sideLoad, type ShareData, resumable } from '@/mixin'
import { loadRegions } from '@/mixin/category'
import { hideLoading, onLoad, showLoading, showModal, usePage } from '@/runtime'
import { useUsersStore } from '@/store'
import { locationImage, website } from '@/utils'

/** A ranking whose projects contain their place in `ranking_sort`. */
export type Ranking = RankRecord & { object: HouseRecord[] }

export const BOARDS = [
  { key: 'comment_rank', title: '热评榜' },
  { key: 'hot_rank', title: '人气榜' },
  { key: 'fav_rank', title: '关注榜' },
]

export const siteLine = () => `更多楼盘信息，尽在${website('name')}`

export const headerOf = ({ background_image }: RankRecord) =>
  background_image || locationImage('ranking_house.jpg', '', true)

export const shareDataOf = ({ title, share_title, share_icon, share_desc }: RankRecord): ShareData => ({
  title: share_title || `[${website('name')}]--${title}`,
  thumb: share_icon || website('mobile_logo'),
  desc: share_desc || `以上是${useUsersStore().getUserinfoName}跟您带来的${title}.欢迎咨询详情！`,
})

const numbered = (record: RankRecord): Ranking => ({
  ...record,
  object: (record.object ?? []).map((house, index) => ({ ...house, ranking_sort: index + 1 })),
})

/** Loads the ranking from the page's query, and another one when the user selects a tab or a region. */
export function useRanking() {
  const page = usePage()
  const detail = shallowRef<Ranking>()
  /** Why there is no ranking: the address names none, or the request has failed. */
  const obstacle = ref<'no' | 'error'>()
  const area = sideLoad(loadRegions)
  const regions = computed(() => [{ key: '', title: '全城' }, ...(area.data ?? [])])
  /** The key of the selected region; empty for the whole city. */
  const region = ref(page.query.region ?? '')
  const regionIndex = computed(() =>
    Math.max(
      regions.value.findIndex(({ key }) => String(key) === region.value),
      0,
    ),
  )

  /** Loads a ranking. If the request fails, the current ranking and its region stay. */
  async function load({ key = '', within = region.value } = {}) {
    const id = detail.value?.id ?? page.query.id
    if (!key && !id) return void (obstacle.value = 'no')
    if (key && key === detail.value?.key) return
    const query = { ...(key ? { key } : { id }), ...(within && { region: `lk:${within}` }) }
    showLoading('加载中...', { mask: true })
    try {
      const { data } = await resumable(page, () => api.getRankGet(query))
      if (!data?.id) return void (obstacle.value = 'error')
      detail.value = numbered(data)
      region.value = within
      page.shareQuery = { id: String(data.id), region: within || undefined }
    } catch (reason) {
      obstacle.value = 'error'
      void showModal({ title: '提示', content: `请求失败${failureText(reason)}`, showCancel: false })
    } finally {
      hideLoading()
    }
  }

  onLoad(() => load())
  return reactive({ detail, obstacle, regions, regionIndex, load })
}
