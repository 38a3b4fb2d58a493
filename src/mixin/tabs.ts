import { computed, reactive, ref, toValue, watch, type MaybeRefOrGetter } from 'vue'
import type { ListLoader, Numeric, Params } from '@/api'
import { onRefetch, router, type RouteName } from '@/runtime'
import type { ListCore } from './list-core'

export interface ListTab {
  title: string
  /** The number of rows, shown after the title: "二室(7)". */
  count?: Numeric
  /** The value by which this tab filters the list, for example a status. The tab "全部" (all) has no key. */
  key?: Numeric
  /** Additional request parameters while this tab is selected. */
  params?: Params
  /**
   * The API function that loads the rows of this tab. Set `loadFun` for all tabs or for none, because a tab without it
   * would show the rows of the previous tab.
   */
  loadFun?: ListLoader<unknown>
  /** The page that this tab opens in place of the current one. */
  route?: RouteName
}

interface TabOptions<Tab> {
  /** The name of the request parameter that contains the `key` of the selected tab, such as "status". */
  field?: string
  /** The tabs. If the tabs or their counts come from the server, use a getter. */
  list: MaybeRefOrGetter<readonly Tab[] | undefined>
  /** The index of the tab that is selected at first, or -1 for none. */
  start?: number
  /** Called when the user selects another tab, before the list reloads. */
  onChange?(tab: Tab): void
}

export interface ListTabs<Tab extends ListTab = ListTab> {
  /** The index of the selected tab. Code that changes this index must then call the list's `reLoad`. */
  current: number
  readonly tab: Tab | undefined
  /** The props for `<v-tab-strip>`, which renders the tabs. Pass them with `v-bind`. */
  readonly strip: { list: readonly Tab[]; current: number; onChoose(index: number): unknown }
}

const identityOf = ({ key, title }: ListTab) => key ?? title

/** Creates tabs that filter a list. The tab stays selected when the user searches, filters or reloads the list. */
export function tabsMixin<Tab extends ListTab>(page: ListCore<unknown>, options: TabOptions<Tab>): ListTabs<Tab> {
  const { field, start = 0, onChange } = options
  const list = computed(() => toValue(options.list) ?? [])
  const ownPage = list.value.findIndex(({ route }) => route === page.host.route.name)
  const current = ref(ownPage < 0 ? start : ownPage)
  const tab = computed(() => list.value[current.value])

  const { filterLoadingParams } = page
  page.filterLoadingParams = (asked) => {
    const { key = '', params }: Partial<ListTab> = tab.value ?? {}
    const ofTab = { ...(field && key !== '' && { [field]: key }), ...params }
    return { ...ofTab, ...filterLoadingParams?.({ ...asked, ...ofTab }) }
  }
  watch(tab, (chosen) => chosen?.loadFun && (page.loadFun = chosen.loadFun), { immediate: true, flush: 'sync' })

  function onChoose(index: number) {
    const chosen = list.value[index]
    if (!chosen || index === current.value) return
    if (chosen.route) return router.replace({ name: chosen.route })
    current.value = index
    onChange?.(chosen)
    return page.reLoad()
  }

  let lastTabs = list.value
  // When the server's data changes, tabs can appear, move or disappear.
  watch(list, (tabs) => {
    // Keep `lastTabs` while there are no tabs, because the list still has the rows of one of them.
    if (!tabs.length) return
    const selected = lastTabs[current.value]
    lastTabs = tabs
    if (!selected) return
    current.value = tabs.findIndex((each) => identityOf(each) === identityOf(selected))
    const hasDisappeared = current.value < 0
    if (hasDisappeared) void onChoose(start)
  })

  onRefetch((reason) => {
    const mayHideNewRecord = reason === 'added' && field
    if (mayHideNewRecord) void onChoose(start)
  })

  const strip = computed(() => ({ list: list.value, current: current.value, onChoose }))
  return reactive({ current, tab, strip }) as ListTabs<Tab>
}
