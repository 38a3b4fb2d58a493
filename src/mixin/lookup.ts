import { onBeforeUnmount, shallowReactive } from 'vue'
import { api, showFailure, type Params } from '@/api'

const PAUSE = 120

export interface LookupHooks<Found> {
  /** What to list when the keyword found nothing; without an answer the empty view shows. */
  nothingFound?(keyword: string): Found[] | undefined
  /** What to list while there is no keyword; without it the list stays as it is. */
  withoutKeyword?(): Found[]
}

export interface Lookup<Found> {
  keyword: string
  results: Found[]
  state: '' | 'loading' | 'nodata' | 'error'
  schedule(keyword?: string): void
  cancel(): void
}

/**
 * A search as the user types, for `<v-search-drawer>`: it waits for a pause, and only the latest one is heard.
 * `source` says where to ask for a keyword; without a `url` nothing is asked.
 */
export function useLookup<Found>(
  source: (keyword: string) => { url?: string; query?: Params },
  hooks: LookupHooks<Found> = {},
): Lookup<Found> {
  let timer: ReturnType<typeof setTimeout> | undefined
  let latest = 0

  const search: Lookup<Found> = shallowReactive<Lookup<Found>>({
    keyword: '',
    results: [],
    state: '',
    schedule(keyword) {
      if (keyword !== undefined) search.keyword = keyword
      clearTimeout(timer)
      timer = setTimeout(run, PAUSE)
    },
    cancel() {
      clearTimeout(timer)
      latest += 1
      if (search.state === 'loading') search.state = ''
    },
  })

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
