import { ref, shallowReactive, watch, type Ref } from 'vue'
import { ApiError, isGone, reportUnhandled, type Numeric } from '@/api'
import { hasPostedSince } from '@/api/base'
import { onLoad, onRefetch, showToast, usePage } from '@/runtime'
import { resumable } from './resumable'

export interface Block<Data> {
  data?: Data
  status: 'idle' | 'loading' | 'ready' | 'error'
  /** Whether there is data, and not an empty list. */
  readonly filled: boolean
  /** Loads from scratch, with the loading state. Never rejects, and only the latest load counts. */
  load(): Promise<void>
  /** Replaces the data in place, and keeps it if the request fails. Without data it loads. Never rejects. */
  refetch(): Promise<void>
}

type Asked = Numeric | boolean | undefined

interface BlockOptions {
  /**
   * What the request depends on and the user can change: a tab, a region, a month. When it changes, the old data is
   * removed, and a block that has loaded or is `shown` loads again.
   */
  question?(): Asked | readonly Asked[]
  /** For a block under a tab: whether it is visible. It loads whenever it is shown without data. */
  shown?(): boolean
  /** The toast of a failure, in place of the server's reason; '' for none. */
  failed?: string
}

/**
 * Loads one part of a page, with its own loading and error state; `<v-block>` renders it. If navigation aborts the
 * request, it is sent again when the user returns.
 */
export function blockMixin<Data>(
  fetch: () => Promise<Data>,
  { question, shown, failed }: BlockOptions = {},
): Block<Data> {
  const host = usePage()
  let latest = 0
  let requestedAt = 0

  const block: Block<Data> = shallowReactive({
    status: 'idle',
    get filled() {
      return Array.isArray(block.data) ? block.data.length > 0 : block.data != null
    },
    load() {
      block.status = 'loading'
      return request()
    },
    refetch: () => (block.status === 'ready' ? request() : block.load()),
  })

  async function request() {
    const mark = ++latest
    const isRefetch = block.status === 'ready'
    // A user who has posted something since the last load expects to see it, so they must see a failure.
    const quiet = isRefetch && !hasPostedSince(requestedAt)
    // A page that is shown again may ask for this refetch twice at once. Only the last call sends a request.
    if (isRefetch) await Promise.resolve()
    if (mark !== latest) return
    requestedAt = performance.now()
    const outcome = await resumable(host, fetch).then(
      (data) => ({ data, status: 'ready' }),
      (reason: unknown) => {
        if (!(reason instanceof ApiError) || (failed === undefined && !quiet)) reportUnhandled(reason)
        else if (failed && !quiet && !reason.isReported) showToast(failed)
        // A retry would not help.
        if (isGone(reason)) return { data: undefined, status: 'ready' }
        return block.status === 'loading' && { status: 'error' }
      },
    )
    if (mark === latest) Object.assign(block, outcome)
  }

  onRefetch((reason) => {
    if (block.status === 'idle') return
    if (block.status !== 'loading') return void block.refetch()
    // The request in flight was sent before the POST.
    if (reason !== 'stale') void request()
  })
  if (question || shown)
    onLoad(() =>
      watch(
        [() => String(question?.()), () => shown?.()],
        ([asked, isWanted = block.status !== 'idle'], [before]) => {
          if (asked !== before) {
            latest++
            Object.assign(block, { data: undefined, status: 'idle' })
          }
          if (isWanted && !block.filled && block.status !== 'loading') void block.load()
        },
        { immediate: !!shown },
      ),
    )
  return block
}

/** A block that loads when its component opens. Its data is the response's `data`. */
export function sideLoad<Data>(
  fetch: () => Promise<{ data?: Data }>,
  options?: Omit<BlockOptions, 'shown'>,
): Block<Data> {
  const block = blockMixin(async () => (await fetch()).data as Data, options)
  onLoad(block.load)
  return block
}

/** How long the content below a block waits for it, in milliseconds. */
const PATIENCE = 1000

/**
 * Becomes true when all blocks have loaded, or after a second. Content below them is shown then, to avoid layout
 * shifts.
 */
export function whenAnswered(blocks: () => readonly Block<unknown>[]): Readonly<Ref<boolean>> {
  const answered = ref(false)
  watch(
    () => blocks().every(({ status }) => status === 'ready' || status === 'error'),
    (all) => (answered.value ||= all),
    { immediate: true },
  )
  usePage().after(PATIENCE, () => (answered.value = true))
  return answered
}
