/** What the pages below a project's own have in common. */
import { api } from '@/api'
import { sideLoad, type Block } from '@/mixin'
import { onPullDown, usePage } from '@/runtime'
import { useSeoStore } from '@/store'
import { loadSpaces } from '@/utils'

/** Where the editors push things into a project. */
export const SPACES = {
  questions: 'space_hdp_1608110595',
  reviews: 'space_hdp_1608110504',
  panoramas: 'space_hdp_1608109852',
  videos: 'space_hdp_1608109760',
  pictures: 'czglg_ifk_5188653168',
  guides: 'space_hdp_1608703330',
}

/** The project that the page's query names. Once it is there, the page's texts for search engines are loaded. */
export function useHouse() {
  const { query, route } = usePage()
  return sideLoad(async () => {
    const answer = await api.getHousesDetailParams({ id: query.id })
    void useSeoStore().actionMetaInfo({ routeName: route.name })
    return answer
  })
}

/** What the editors have pushed into that project. */
export function usePushed<Item>(space: keyof typeof SPACES) {
  const { query } = usePage()
  const uid = SPACES[space]
  return sideLoad(async () => (await loadSpaces<Item>([uid], query.id))[uid] ?? { data: [] })
}

/** A pull-down loads the block again, and ends with that load. */
export function reloadOnPullDown(block: Block<unknown>) {
  const host = usePage()
  onPullDown(() => block.load().then(() => host.stopPullDownRefresh()))
}
