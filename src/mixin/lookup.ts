import { onBeforeUnmount, shallowReactive } from 'vue'
import { api, showFailure, type Params } from '@/api'
import { cleanKeyword } from '@/utils/clean-text'

const PAUSE = 120

export interface LookupHooks<Found> {
  /** Returns entries to show if the search has found nothing, for example a link to add a missing community. */
  nothingFound?(keyword: string): Found[] | undefined
  /** Returns the results for an empty search field. By default, those of the last search stay visible. */
  withoutKeyword?(): Found[]
}

export interface Lookup<Found> {
  keyword: string
  results: Found[]
  state: '' | 'loading' | 'nodata' | 'error'
  schedule(keyword?: string): void
  /** Resolves when the search for the keyword has ended. Resolves to false if another search has started meanwhile. */
  finish(): Promise<boolean>
  cancel(): void
}

/** Creates a search for `<v-search-drawer>` that runs while the user types. */
export function useLookup<Found>(
  source: (keyword: string) => { url?: string; query?: Params },
  hooks: LookupHooks<Found> = {},
): Lookup<Found> {
  let timer: ReturnType<typeof setTimeout> | undefined
  let running: Promise<void> | undefined
  let latest = 0

  const search: Lookup<Found> = shallowReactive<Lookup<Found>>({
    keyword: '',
    results: [],
    state: '',
    schedule(keyword) {
      if (keyword !== undefined) search.keyword = cleanKeyword(keyword)
      clearTimeout(timer)
      timer = setTimeout(start, PAUSE)
    },
    async finish() {
      const { keyword } = search
      if (!keyword) return true
      if (timer) start()
      const turn = latest
      await running
      return turn === latest && search.keyword === keyword
    },
    cancel() {
      clearTimeout(timer)
      timer = undefined
      latest += 1
      if (search.state === 'loading') search.state = ''
    },
  })

  function start() {
    running = run()
  }

  async function run() {
    search.cancel()
    const name = search.keyword
    const { url, query } = source(name)
    if (!url) {
      if (!name && hooks.withoutKeyword) Object.assign(search, { results: hooks.withoutKeyword(), state: '' })
      return
    }

    const turn = latest
    search.state = 'loading'
    search.results = []
    const answer = await api.getFormComplete<Found[]>({ url, name, query }).catch(showFailure)
    if (turn !== latest) return
    if (answer) search.results = answer.data?.length ? answer.data : (hooks.nothingFound?.(name) ?? [])
    search.state = answer ? (search.results.length ? '' : 'nodata') : 'error'
  }

  onBeforeUnmount(search.cancel)
  return search
}
