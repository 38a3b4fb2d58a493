import { ref, shallowReactive, watch, type Ref } from 'vue'
import { ApiError, isGone, reportUnhandled, type Numeric } from '@/api'
import { hasPostedSince } from '@/api/base'
import { onLoad, onRefetch, showToast, usePage } from '@/runtime'
import { resumable } from './resumable'

export interface Block<Data> {
  data?: Data
  status: 'idle' | 'loading' | 'ready' | 'error'
  /** Whether the block has data to show. An empty list does not count. */
  readonly filled: boolean
  /**
   * Loads the data and shows the loading state meanwhile. Never rejects. If `load` is called again, only the latest
   * call counts.
   */
  load(): Promise<void>
  /**
   * Loads the data again while the old data stays visible. If the request fails, the block keeps the old data. Without
   * data, works like `load`. Never rejects.
   */
  refetch(): Promise<void>
}

type Asked = Numeric | boolean | undefined

interface BlockOptions {
  /**
   * Returns the user's selections that the request depends on, for example a tab, a region or a month. When one of them
   * changes, the block removes its old data. It then loads again if it is visible or has loaded before.
   */
  question?(): Asked | readonly Asked[]
  /**
   * Returns whether the block is visible. Only needed if the block can be hidden, for example under a tab. The block
   * loads whenever it becomes visible and has no data.
   */
  shown?(): boolean
  /** The text of the toast after a failed request, in place of the server's reason. With '' no toast is shown. */
  failed?: string
}

/**
 * Creates a block: a part of a page that loads its own data and has its own loading and error state. `<v-block>`
 * renders it. If navigation aborts the request, the block sends it again when the user returns to the page.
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
    // A failed refetch shows no toast, because the old data stays visible. But if the user has saved a change since the
    // last load, they expect to see it, so they must know that the refetch has failed.
    const quiet = isRefetch && !hasPostedSince(requestedAt)
    // When a page is shown again, `refetch` may be called twice at once. Wait a moment, so that only the last call
    // sends a request.
    if (isRefetch) await Promise.resolve()
    if (mark !== latest) return
    requestedAt = performance.now()
    const outcome = await resumable(host, fetch).then(
      (data) => ({ data, status: 'ready' }),
      (reason: unknown) => {
        if (!(reason instanceof ApiError) || (failed === undefined && !quiet)) reportUnhandled(reason)
        else if (failed && !quiet && !reason.isReported) showToast(failed)
        // The requested record has been deleted. Show the empty state instead of an error, because a retry would not
        // help.
        if (isGone(reason)) return { data: undefined, status: 'ready' }
        return block.status === 'loading' && { status: 'error' }
      },
    )
    if (mark === latest) Object.assign(block, outcome)
  }

  onRefetch((reason) => {
    if (block.status === 'idle') return
    if (block.status !== 'loading') return void block.refetch()
    // A request is already in flight. If the data is only refetched because it is stale, the response will be new
    // enough. But if the user has changed something, the response may lack the change, so send a new request.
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

/**
 * Creates a block, which is a part of a page that loads its own data. The block starts to load before the calling
 * component is rendered. Its data is the `data` field of the response.
 */
export function sideLoad<Data>(
  fetch: () => Promise<{ data?: Data }>,
  options?: Omit<BlockOptions, 'shown'>,
): Block<Data> {
  const block = blockMixin(async () => (await fetch()).data as Data, options)
  onLoad(block.load)
  return block
}

/** How long `whenAnswered` waits for slow blocks, in milliseconds. */
const PATIENCE = 1000

/**
 * Returns a ref that becomes true when all blocks (parts of a page that load their own data) have loaded, or after a
 * second at the latest. Show the content below the blocks only then, to avoid layout shifts.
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
