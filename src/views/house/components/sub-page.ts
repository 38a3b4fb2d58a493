/** Shared code of a project's subpages. */
import { api } from '@/api'
import { sideLoad } from '@/mixin'
import { usePage } from '@/runtime'
import { useSeoStore } from '@/store'
import { loadSpaces } from '@/utils'

/** The push spaces in which the editors add content to a project. */
export const SPACES = {
  questions: 'space_hdp_1608110595',
  reviews: 'space_hdp_1608110504',
  panoramas: 'space_hdp_1608109852',
  videos: 'space_hdp_1608109760',
  pictures: 'czglg_ifk_5188653168',
  guides: 'space_hdp_1608703330',
}

/** Loads the project from the page's query, and then the page's texts for search engines. */
export function useHouse() {
  const { query, route } = usePage()
  return sideLoad(async () => {
    const answer = await api.getHousesDetailParams({ id: query.id })
    void useSeoStore().actionMetaInfo({ routeName: route.name })
    return answer
  })
}

/** Loads the content of a push space for the project in the page's query. */
export function usePushed<Item>(space: keyof typeof SPACES) {
  const { query } = usePage()
  const uid = SPACES[space]
  return sideLoad(async () => (await loadSpaces<Item>([uid], query.id))[uid] ?? { data: [] })
}
