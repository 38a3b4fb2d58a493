import { computed, nextTick, reactive, ref, useTemplateRef } from 'vue'
import { api } from '@/api'
import type { MenuNodeRecord } from '@/api/records/site'
import { usePage } from '@/runtime'
import { blockMixin } from './block'

export const enabledNodes = async (key: string) => (await api.getMenusList({ key, checked: 'eq:1' })).data?.nodes ?? []

/** A block with the enabled nodes of a server menu. */
export const menuMixin = (key: string) => blockMixin(() => enabledNodes(key))

interface IconGrid {
  newNavData: { index: number; content: MenuNodeRecord[] }[]
  clickFun(node: MenuNodeRecord): void
}

/** The menu of the commercial lists. The page renders it in an icon grid with the ref "navsSwiper". */
export function shangyeMenusMixin() {
  const { route } = usePage()
  const grid = useTemplateRef<IconGrid>('navsSwiper')
  const menu = menuMixin('mobileshangye')
  const currentIndex = ref(0)
  const isHere = ({ url }: MenuNodeRecord) => url === route.path

  /** Loads the menu and selects this page's icon. */
  async function getShangyeMenus() {
    await menu.load()
    await nextTick()
    const swipePage = grid.value?.newNavData.findLast(({ content }) => content.some(isHere))
    if (!swipePage) return
    currentIndex.value = swipePage.index
    grid.value!.clickFun(swipePage.content.findLast(isHere)!)
  }

  return reactive({
    navData: computed(() => menu.data?.map((node) => ({ ...node, noActive_show: 1 }))),
    loading: computed(() => menu.status === 'loading'),
    currentIndex,
    getShangyeMenus,
  })
}
