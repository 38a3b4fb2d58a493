import { computed, reactive, ref, toValue, watch, type MaybeRefOrGetter } from 'vue'
import type { ListLoader, Numeric, Params } from '@/api'
import { onRefetch, router, type RouteName } from '@/runtime'
import type { ListCore } from './list-core'

export interface ListTab {
  title: string
  /** Shown in brackets after the title. */
  count?: Numeric
  /** The value that the tab sends in `field`. Without it, as for "全部", the field is omitted. */
  key?: Numeric
  /** Other parameters that the tab sends. */
  params?: Params
  /** The tab's own API function. If one tab has it, all need it. */
  loadFun?: ListLoader<unknown>
  /** The tab opens this page in place of the current one. */
  route?: RouteName
}

interface TabOptions<Tab> {
  /** The query parameter for the selected tab's `key`. */
  field?: string
  /** The tabs, or a getter if they or their counts are loaded from the server. */
  list: MaybeRefOrGetter<readonly Tab[] | undefined>
  /** The index of the first selected tab; -1 for none. */
  start?: number
  /** Called when the user selects another tab, before the list reloads. */
  onChange?(tab: Tab): void
}

export interface ListTabs<Tab extends ListTab = ListTab> {
  /** The selected index. Setting it affects the next load, but does not reload the list. */
  current: number
  readonly tab: Tab | undefined
  /** For `<v-tab-strip v-bind>`. */
  readonly strip: { list: readonly Tab[]; current: number; onChoose(index: number): unknown }
}

/** Tabs that filter a list. Searching, filtering and reloading keep the selected tab. */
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
