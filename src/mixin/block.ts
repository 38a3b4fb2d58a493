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
  /** Loads the data and shows the loading state meanwhile. Never rejects. */
  load(): Promise<void>
  /** Loads the data again, but keeps the old data visible until the new data arrives. Never rejects. */
  refetch(): Promise<void>
}

type Asked = Numeric | boolean | undefined

interface BlockOptions {
  /** Returns the values that the request uses, such as the selected region. If one changes, the block loads again. */
  question?(): Asked | readonly Asked[]
  /** Returns whether the block is visible. With this function, the block loads when it becomes visible. */
  shown?(): boolean
  /** The toast after a failed request, instead of the server's reason. With '' there is none. */
  failed?: string
}

/** Creates a block: a part of a page with its own data and loading state. `<v-block>` renders it. */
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
    const hasUserSaved = hasPostedSince(requestedAt)
    // A refetch may fail without a toast, unless the user expects to see what they have saved.
    const needsErrorToast = !isRefetch || hasUserSaved
    if (isRefetch) {
      // Two refetches can start at the same time. Wait a moment, so that only the second one sends a request.
      await Promise.resolve()
      const hasNewerCall = mark !== latest
      if (hasNewerCall) return
    }
    requestedAt = performance.now()
    const outcome = await resumable(host, fetch, () => mark === latest).then(
      (data) => ({ data, status: 'ready' }),
      (reason: unknown) => {
        if (!(reason instanceof ApiError) || (failed === undefined && needsErrorToast)) reportUnhandled(reason)
        else if (failed && needsErrorToast && !reason.isReported) showToast(failed)
        // Show a deleted record as empty, because a retry would not help.
        if (isGone(reason)) return { data: undefined, status: 'ready' }
        return block.status === 'loading' && { status: 'error' }
      },
    )
    if (mark === latest) Object.assign(block, outcome)
  }

  onRefetch((reason) => {
    if (block.status === 'idle') return
    if (block.status !== 'loading') return void block.refetch()
    const hasUserSaved = reason === 'posted' || reason === 'added'
    // Send another request, because the response to the one in flight may lack what the user has saved.
    if (hasUserSaved) void request()
  })
  if (question || shown)
    onLoad(() =>
      watch(
        [() => String(question?.()), () => shown?.()],
        ([asked, isShown], [before]) => {
          const isWanted = isShown ?? block.status !== 'idle'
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

/** Creates a block that loads as soon as its page opens. Its data is the `data` field of the response. */
export function sideLoad<Data>(
  fetch: () => Promise<{ data?: Data }>,
  options?: Omit<BlockOptions, 'shown'>,
): Block<Data> {
  const block = blockMixin(async () => (await fetch()).data as Data, options)
  onLoad(block.load)
  return block
}

/**
 * The returned ref becomes true when all blocks have loaded or failed, or after one second. Show content below the
 * blocks only then, to avoid layout shifts.
 */
export function whenAnswered(blocks: () => readonly Block<unknown>[]): Readonly<Ref<boolean>> {
  const answered = ref(false)
  watch(
    () => blocks().every(({ status }) => status === 'ready' || status === 'error'),
    (all) => (answered.value ||= all),
    { immediate: true },
  )
  usePage().after(1000, () => (answered.value = true))
  return answered
}
