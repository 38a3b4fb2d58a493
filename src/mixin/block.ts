import { ref, shallowReactive, watch, type Ref } from 'vue'
import { ApiError, isAborted, isGone, type Numeric } from '@/api'
import { behind, hasPostedSince } from '@/api/base'
import { onLoad, onOutdated, onSent, showToast, usePage } from '@/runtime'
import { resumable } from './resumable'

export interface Block<Data> {
  data?: Data
  status: 'idle' | 'loading' | 'ready' | 'error'
  /** There is something to show: data, and not an empty list. */
  readonly filled: boolean
  /** Loads, or loads again. Never fails, and only the latest load counts. */
  load(): Promise<void>
  /** For every show: loads, or reads again behind what stands, which outlasts a failure. */
  refresh(): Promise<void>
}

type Asked = Numeric | boolean | undefined

interface BlockOptions {
  /**
   * What the data answers, where the user can change it: a tab, a region, a month. A new question takes the old answer
   * away, and a block that has loaded, or is `shown`, then loads by itself.
   */
  question?(): Asked | readonly Asked[]
  /** For a block under a tab: it loads by itself whenever it comes into sight with nothing to show. */
  shown?(): boolean
  /** The toast of a failure, in place of the server's reason. */
  failed?: string
}

/**
 * A part of a page that loads by itself, with a state of its own; `<v-block>` draws it. A load that navigation aborts
 * goes on at the return.
 */
export function blockMixin<Data>(
  fetch: () => Promise<Data>,
  { question, shown, failed }: BlockOptions = {},
): Block<Data> {
  const host = usePage()
  let latest = 0
  let readAt = 0

  const block: Block<Data> = shallowReactive({
    status: 'idle',
    get filled() {
      return Array.isArray(block.data) ? block.data.length > 0 : block.data != null
    },
    load() {
      block.status = 'loading'
      return read()
    },
    refresh: () => (block.status === 'ready' ? read() : block.load()),
  })

  async function read() {
    const mark = ++latest
    const isAgain = block.status === 'ready'
    // Whoever comes back from what they have sent looks for what it has changed, and hears if that is not to be had.
    const isBehind = isAgain && !hasPostedSince(readAt)
    // In a task of its own, by which what it asks for is known.
    if (isAgain) await new Promise((resolve) => setTimeout(resolve))
    if (mark !== latest) return
    readAt = performance.now()
    const outcome = await resumable(host, () => (isBehind ? behind(fetch) : fetch())).then(
      (data) => ({ data, status: 'ready' }),
      (reason: unknown) => {
        // A failed request has told its reason already.
        if (!(reason instanceof ApiError)) console.error(reason)
        else if (failed && !isBehind && !isAborted(reason)) showToast(failed)
        // To try again would help nobody.
        if (isGone(reason)) return { data: undefined, status: 'ready' }
        return block.status === 'loading' && { status: 'error' }
      },
    )
    if (mark === latest) Object.assign(block, outcome)
  }

  onOutdated(() => (block.status === 'ready' || block.status === 'error') && block.refresh())
  // What is loading was asked for before.
  onSent(() => (block.status === 'loading' ? read() : block.status !== 'idle' && block.refresh()))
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

/** A block of an answer's data that loads when its page, or its component, opens. */
export function sideLoad<Data>(
  fetch: () => Promise<{ data?: Data }>,
  options?: Omit<BlockOptions, 'shown'>,
): Block<Data> {
  const block = blockMixin(async () => (await fetch()).data as Data, options)
  onLoad(block.load)
  return block
}

/** How long the page below a block waits for it, in milliseconds. */
const PATIENCE = 1000

/** True from when the blocks have answered, or a second later: what stands below them then appears, and stays in place. */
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
