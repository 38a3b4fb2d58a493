import { inject, ref, watch, watchEffect, type InjectionKey } from 'vue'
import { api, type ListLoader } from '@/api'
import { listData, listMixin, type Block, type ListOptions, type ListPage } from '@/mixin'
import { onLoad } from '@/runtime'
import { useReactionsStore } from '@/store'

/** The interface of a feed for `feed-area.vue`. */
export interface Feed {
  page: ListPage<unknown>
  /** Loads the blocks above the list. */
  loadSide(): void
}

export const areaKey: InjectionKey<Pick<ListPage<unknown>, 'shown' | 'scroller'> & { hold(feed: Feed): void }> =
  Symbol('feed area')

/** Creates the list of a tab, and loads the blocks above it. `feed-area.vue` handles scrolling and the footer. */
export function useFeed<Item>(own: ListOptions<ListPage<Item>>, ...side: Block<unknown>[]) {
  const { hold, ...area } = inject(areaKey)!
  const page = listMixin({ ...own, ...area })
  const loadSide = () => void (page.above = Promise.all(side.map((block) => block.load())))
  onLoad(loadSide)
  hold({ page, loadSide })
  return page
}

/**
 * Says whether to show what stands between a board and the rows. It waits for the board, which would push it down, but
 * not longer than the rows do.
 */
export function useBelowBoard(board: Block<unknown>, page: ListPage<unknown>) {
  const shown = ref(false)
  watchEffect(() => {
    if (board.status === 'ready' || board.status === 'error' || page.list.length) shown.value = true
  })
  return shown
}

export const MOMENT_TYPES = [
  { key: 'all', title: '为你推荐', isLogin: false, loadFun: api.getMomentList },
  { key: 'collect', title: '我的关注', isLogin: true, loadFun: api.getMomentListFocus },
  { key: 'self', title: '我的发布', isLogin: true, loadFun: api.getMomentListSelf },
]

/** Reloads a feed with the posts of another type. The type selects the endpoint, and is not sent as a parameter. */
export function showMomentType(page: ListPage<unknown>, type: string) {
  const loadFun = MOMENT_TYPES.find(({ key }) => key === type)?.loadFun as ListLoader<unknown>
  page.loadFun = loadFun
  void page.reLoad()

  // Load "我的关注" again when the server has saved whom or what the user has just followed.
  const { isAnyInFlight } = useReactionsStore()
  const mayLackFollowed = loadFun === api.getMomentListFocus && isAnyInFlight()
  const loadAgain = () => (page.loadingStatus === 'loadingDefault' ? listData(page, true) : page.refetch())
  if (mayLackFollowed) watch(isAnyInFlight, () => page.loadFun === loadFun && loadAgain(), { once: true })
}
