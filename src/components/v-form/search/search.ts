import { onBeforeUnmount, shallowReactive } from 'vue'
import { api } from '@/api'
import { fillQuery } from '@/utils'
import type { FormValues } from '../core/values'
import type { Field } from '../field'

const PAUSE = 120

interface SearchHooks {
  /** What to list when the keyword found nothing; without an answer the empty view shows. */
  nothingFound?(keyword: string): FormValues[] | undefined
  /** What to list while there is no keyword; without it the list stays as it is. */
  withoutKeyword?(): FormValues[]
}

/** The search of an autocomplete field: it waits for a pause in the typing, and only the latest one is heard. */
export function useSearch({ datas, form }: Field, hooks: SearchHooks) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let latest = 0

  const search = shallowReactive({
    keyword: '',
    results: [] as FormValues[],
    state: '' as '' | 'loading' | 'nodata' | 'error',
    schedule(keyword?: string) {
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
    const url = name ? datas.sql?.url : datas.default_sql_url
    if (!url) {
      if (!name && hooks.withoutKeyword) Object.assign(search, { results: hooks.withoutKeyword(), state: '' })
      return
    }

    const turn = latest
    search.state = 'loading'
    search.results = []
    const answer = await api
      .getFormComplete({ url, name, query: fillQuery(datas.sql?.query ?? {}, form.query) })
      .catch(() => undefined)
    if (turn !== latest) return
    if (answer) search.results = answer.data?.length ? answer.data : (hooks.nothingFound?.(name) ?? [])
    search.state = answer ? (search.results.length ? '' : 'nodata') : 'error'
  }

  onBeforeUnmount(search.cancel)
  return search
}

export type Search = ReturnType<typeof useSearch>
