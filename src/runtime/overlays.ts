import { computed, shallowReactive, watch } from 'vue'

export interface ToastOptions {
  icon?: 'none' | 'success'
  duration?: number
  /** Takes all taps while it shows. */
  mask?: boolean
  /** A remark that nobody asked for: it does not take the place of a toast that shows. */
  yields?: boolean
}

export interface ModalOptions {
  title?: string
  content?: string
  showCancel?: boolean
  confirmText?: string
  cancelText?: string
  confirmColor?: string
  /** A question goes with its page; this one is the app's own, and stays. */
  stays?: boolean
}

export interface PreviewOptions {
  loop?: boolean
  /** How the place among the pictures is shown. */
  indicator?: 'number' | 'default' | 'none'
}

/** What lies over all pages; `overlay-host.vue` draws it. The toast and the loading overlay never end each other. */
export const overlays = shallowReactive<{
  toast?: ToastOptions & { title: string }
  loading?: { title: string; mask?: boolean }
  /** What the user has sent and waits for. `leave`, where there is one, ends the wait without an answer. */
  waits: readonly { leave?(): void }[]
  /** The first is shown, the others wait. */
  modals: (ModalOptions & { answer(confirmed: boolean): void })[]
  sheet?: { items: string[]; answer(index?: number): void }
  preview?: PreviewOptions & { urls: string[]; index: number }
}>({ modals: [], waits: [] })

/** An overlay keeps its last content while it fades out. */
export const lingering = <T>(current: () => T | undefined) => computed<T | undefined>((last) => current() ?? last)

const WAITING = '加载中...'
let toastTimer: ReturnType<typeof setTimeout> | undefined

/** A text of two lines is not read in the time that a word takes. */
const readingTime = (text: string) => Math.max(1500, String(text).length * 120)

/** One toast at a time: a new one replaces the one that shows. */
export function showToast(title: string, options: ToastOptions = {}) {
  if (options.yields && (overlays.toast || overlays.modals.length)) return
  clearTimeout(toastTimer)
  overlays.toast = { title, ...options }
  toastTimer = setTimeout(hideToast, options.duration ?? readingTime(title))
}

export function hideToast() {
  overlays.toast = undefined
}

export function showLoading(title: string, options: { mask?: boolean } = {}) {
  overlays.loading = { title, ...options }
}

export function hideLoading() {
  overlays.loading = undefined
}

/** How long the user is kept waiting for an answer that the app can do without. */
const PATIENCE = 4000
/** What has been waited for in vain. */
const overdue = new WeakSet<Promise<unknown>>()

/**
 * Waits for the work, and shows it unless the start screen does, but only a few seconds and only once. The app then goes
 * on without.
 */
export async function waitWithTimeout<Result>(work?: Promise<Result>, isStart = false): Promise<Result | undefined> {
  if (!work || overdue.has(work)) return undefined
  const notice = setTimeout(() => isStart || overlays.loading || showLoading(WAITING), 300)
  const timeout = new Promise<undefined>((resolve) => setTimeout(resolve, PATIENCE))
  try {
    return await Promise.race([work, timeout.then(() => void overdue.add(work))])
  } finally {
    clearTimeout(notice)
    if (overlays.loading?.title === WAITING) hideLoading()
  }
}

/**
 * Keeps the user on the page until what they have sent is settled: no tap, no way back and no other page comes before
 * that. Whoever `mayLeave` can stop waiting after a while; it then resolves with nothing.
 */
export async function blockUntilSettled<Result>(work: Promise<Result>, mayLeave = false): Promise<Result | undefined> {
  let leave: (() => void) | undefined
  const left = new Promise<undefined>((resolve) => mayLeave && (leave = () => resolve(undefined)))
  const wait = { leave }
  overlays.waits = [...overlays.waits, wait]
  try {
    return await Promise.race([work, left])
  } finally {
    overlays.waits = overlays.waits.filter((other) => other !== wait)
  }
}

/** Whoever is logged out no longer waits for what they have sent. */
export function stopWaiting() {
  if (!overlays.waits.length) return
  overlays.waits = []
  hideLoading()
}

/** Resolves as soon as the user waits for nothing that they have sent. */
export async function whenSettled() {
  const isFree = () => !overlays.waits.length
  if (!isFree()) await new Promise<unknown>((resolve) => watch(isFree, resolve, { once: true, flush: 'sync' }))
}

/** Resolves with whether the user confirmed. */
export function showModal(options: ModalOptions): Promise<boolean> {
  return new Promise((resolve) => {
    const modal = {
      ...options,
      answer(confirmed: boolean) {
        overlays.modals = overlays.modals.filter((other) => other !== modal)
        resolve(confirmed)
      },
    }
    overlays.modals = [...overlays.modals, modal]
    if (overlays.toast?.yields) hideToast()
  })
}

/** Resolves with the index of the chosen item, or with nothing when the user cancels. */
export function showActionSheet(items: string[]): Promise<number | undefined> {
  overlays.sheet?.answer()
  return new Promise((resolve) => {
    overlays.sheet = {
      items,
      answer(index) {
        overlays.sheet = undefined
        resolve(index)
      },
    }
  })
}

/** Shows pictures full screen, beginning with `current`: one of the addresses, or its index. */
export function previewImage(urls: string[], current: string | number = 0, { loop, indicator }: PreviewOptions = {}) {
  overlays.preview = {
    urls,
    loop,
    indicator,
    index: typeof current === 'number' ? current : Math.max(urls.indexOf(current), 0),
  }
}

/** A question, a sheet or a preview belongs to the page that opened it, and does not cover the next. Notices stay. */
export function closePageOverlays() {
  for (const modal of overlays.modals) if (modal.showCancel !== false && !modal.stays) modal.answer(false)
  if (overlays.loading) overlays.loading = { title: overlays.loading.title }
  overlays.sheet?.answer()
  overlays.preview = undefined
}

/** Cancels the topmost overlay; a modal without a cancel button stays, and so does a wait. Tells whether there was one. */
export function dismissOverlay(): boolean {
  if (overlays.waits.length) return true
  const [modal] = overlays.modals
  if (modal) {
    if (modal.showCancel !== false) modal.answer(false)
  } else if (overlays.sheet) overlays.sheet.answer()
  else if (overlays.preview) overlays.preview = undefined
  else return false
  return true
}

/** For Vant's `overlay-props`: a backdrop that closes its popup is a button, and needs a name. */
export const namedOverlay: object = { 'aria-label': '收回弹层' }
