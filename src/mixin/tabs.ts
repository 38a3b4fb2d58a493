import { computed, reactive, ref, toValue, watch, type MaybeRefOrGetter } from 'vue'
import type { ListLoader, Numeric, Params } from '@/api'
import { onRefetch, router, type RouteName } from '@/runtime'
import type { ListCore } from './list-core'

export interface ListTab {
  title: string
  /** Shown after the title, in brackets. */
  count?: Numeric
  /** What the tab sends in the tabs' `field`. Without one, as "全部", the field is left out. */
  key?: Numeric
  /** Whatever else it sends. */
  params?: Params
  /** Its own API function; then every tab needs one. */
  loadFun?: ListLoader<unknown>
  /** The tab is a page of its own, which replaces this one. */
  route?: RouteName
}

interface TabOptions<Tab> {
  /** The query field that takes the chosen tab's `key`. */
  field?: string
  /** A getter, where the tabs or their counts come from the server. */
  list: MaybeRefOrGetter<readonly Tab[] | undefined>
  /** The index to begin on; -1 for none. */
  start?: number
  /** Called when the user has chosen another tab, before the list reloads. */
  onChange?(tab: Tab): void
}

export interface ListTabs<Tab extends ListTab = ListTab> {
  /** Setting it changes what the next load sends, and loads nothing. */
  current: number
  readonly tab: Tab | undefined
  /** For `<v-tab-strip v-bind>`. */
  readonly strip: { list: readonly Tab[]; current: number; onChoose(index: number): unknown }
}

/** Tabs that narrow a list. Their part of the query outlasts every search, filter and reload. */
export function tabsMixin<Tab extends ListTab>(page: ListCore<unknown>, options: TabOptions<Tab>): ListTabs<Tab> {
  const { field, start = 0, onChange } = options
  const list = computed(() => toValue(options.list) ?? [])
  const ownPage = list.value.findIndex(({ route }) => route === page.host.route.name)
  const current = ref(ownPage < 0 ? start : ownPage)
  const tab = computed(() => list.value[current.value])

  watch(
    tab,
    ({ key = '', params, loadFun }: Partial<ListTab> = {}) => {
      page.filterTabParams = { ...(field && key !== '' && { [field]: key }), ...params }
      if (loadFun) page.loadFun = loadFun
    },
    { immediate: true, flush: 'sync' },
  )

  function onChoose(index: number) {
    const chosen = list.value[index]
    if (!chosen || index === current.value) return
    if (chosen.route) return router.replace({ name: chosen.route })
    current.value = index
    onChange?.(chosen)
    return page.reLoad()
  }

  // A new record may belong to another tab. Tabs without a field are lists of their own.
  onRefetch((reason) => reason === 'added' && field && onChoose(start))

  const strip = computed(() => ({ list: list.value, current: current.value, onChoose }))
  return reactive({ current, tab, strip }) as ListTabs<Tab>
}
