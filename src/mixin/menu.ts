import { computed, nextTick, reactive, ref, useTemplateRef } from 'vue'
import { api } from '@/api'
import type { MenuNodeRecord } from '@/api/records/site'
import { usePage } from '@/runtime'
import { blockMixin } from './block'

export const enabledNodes = async (key: string) => (await api.getMenusList({ key, checked: 'eq:1' })).data?.nodes ?? []

/** Creates a block that loads one of the site's menus, without disabled entries. */
export const menuMixin = (key: string) => blockMixin(() => enabledNodes(key))

interface IconGrid {
  newNavData: { index: number; content: MenuNodeRecord[] }[]
  clickFun(node: MenuNodeRecord): void
}

/** Creates the icon menu of the pages for commercial property (商业, "shangye"). */
export function shangyeMenusMixin() {
  const { route } = usePage()
  // Pages must render the menu as `<v-navs-swiper ref="navsSwiper">`.
  const grid = useTemplateRef<IconGrid>('navsSwiper')
  const menu = menuMixin('mobileshangye')
  const currentIndex = ref(0)
  const isHere = ({ url }: MenuNodeRecord) => url === route.path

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
