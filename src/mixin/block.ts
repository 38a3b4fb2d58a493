import { shallowReactive } from 'vue'
import { resumable } from '@/api'
import { usePage } from '@/runtime'

export interface Block<Data> {
  data?: Data
  status: 'idle' | 'loading' | 'ready' | 'error'
  /** Loads, or loads again. Never fails, and only the latest load counts. */
  load(): Promise<void>
}

/** A part of a page that loads by itself, with a state of its own. A load that navigation aborts goes on at the return. */
export function blockMixin<Data>(fetch: () => Promise<Data>): Block<Data> {
  const host = usePage()
  let latest = 0

  const block: Block<Data> = shallowReactive({
    status: 'idle',
    async load() {
      const mark = ++latest
      block.status = 'loading'
      const outcome = await resumable(host, fetch).then(
        (data) => ({ data, status: 'ready' }),
        () => ({ status: 'error' }),
      )
      if (mark === latest) Object.assign(block, outcome)
    },
  })
  return block
}
