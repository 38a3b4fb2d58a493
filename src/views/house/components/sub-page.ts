/** What the pages below a project's own have in common. */
import { api } from '@/api'
import { sideLoad, type Block } from '@/mixin'
import { onPullDown, usePage } from '@/runtime'
import { useGlobalStore } from '@/store'
import { loadSpaces } from '@/utils'

/** The project that the page's query names. Once it is there, the page's texts for search engines are loaded. */
export function useHouse() {
  const { query, route } = usePage()
  return sideLoad(async () => {
    const answer = await api.getHousesDetailParams({ id: query.id })
    void useGlobalStore().actionMetaInfo({ routeName: route.name })
    return answer
  })
}

/** What the editors have put into one of that project's push spaces. */
export function usePushed<Item>(uid: string) {
  const { query } = usePage()
  return sideLoad(async () => (await loadSpaces<Item>([uid], query.id))[uid] ?? { data: [] })
}

/** A pull-down loads the block again, and ends with that load. */
export function reloadOnPullDown(block: Block<unknown>) {
  const host = usePage()
  onPullDown(() => block.load().then(() => host.stopPullDownRefresh()))
}
