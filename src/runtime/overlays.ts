import { computed, shallowReactive, watch } from 'vue'

export interface ToastOptions {
  icon?: 'none' | 'success'
  duration?: number
  /** Blocks all taps while the toast is visible. */
  mask?: boolean
  /** Not shown if another toast or a dialog is visible. */
  yields?: boolean
}

export interface ModalOptions {
  title?: string
  content?: string
  showCancel?: boolean
  confirmText?: string
  cancelText?: string
  confirmColor?: string
  /** Stays open when its page closes. */
  stays?: boolean
}

export interface PreviewOptions {
  loop?: boolean
  /** How the position in the gallery is shown. */
  indicator?: 'number' | 'default' | 'none'
}

/** The overlays above all pages; `overlay-host.vue` renders them. Toast and loading overlay are independent. */
export const overlays = shallowReactive<{
  toast?: ToastOptions & { title: string }
  loading?: { title: string; mask?: boolean }
  /** POST requests that block the user. `leave` stops waiting; it is missing if the user has to wait. */
  waits: readonly { leave?(): void }[]
  /** A queue: only the first one is visible. */
  modals: (ModalOptions & { answer(confirmed: boolean): void })[]
  sheet?: { items: string[]; answer(index?: number): void }
  preview?: PreviewOptions & { urls: string[]; index: number }
}>({ modals: [], waits: [] })

/** Keeps the last value after it becomes undefined, so that an overlay has content while it fades out. */
export const lingering = <T>(current: () => T | undefined) => computed<T | undefined>((last) => current() ?? last)

const WAITING = '加载中...'
let toastTimer: ReturnType<typeof setTimeout> | undefined

/** How long a toast stays, in milliseconds. */
const readingTime = (text: string) => Math.max(1500, String(text).length * 120)

/** Shows a toast in place of the current one. */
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

/** How long the app waits for a response that it can do without, in milliseconds. */
const PATIENCE = 4000
/** Promises that have timed out before. */
const overdue = new WeakSet<Promise<unknown>>()

/**
 * Waits up to four seconds for `work`, with a loading overlay (except on the start screen). Resolves to undefined after
 * a timeout, and at once for work that has timed out before.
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
 * Blocks taps, the back key and navigation until `work` settles. With `mayLeave` the user can stop waiting after a few
 * seconds; the promise then resolves to undefined.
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

/** Stops blocking the user, because they have been logged out. */
export function stopWaiting() {
  if (!overlays.waits.length) return
  overlays.waits = []
  hideLoading()
}

/** Resolves when no POST blocks the user. */
export async function whenSettled() {
  const isFree = () => !overlays.waits.length
  if (!isFree()) await new Promise<unknown>((resolve) => watch(isFree, resolve, { once: true, flush: 'sync' }))
}

/** Shows a dialog. Resolves to whether the user confirmed it. */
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

/** Resolves to the index of the chosen item, or to undefined if the user cancels. */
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

/** Shows pictures full screen. `current` is the URL or the index of the first one. */
export function previewImage(urls: string[], current: string | number = 0, { loop, indicator }: PreviewOptions = {}) {
  overlays.preview = {
    urls,
    loop,
    indicator,
    index: typeof current === 'number' ? current : Math.max(urls.indexOf(current), 0),
  }
}

/**
 * Closes the dialogs, sheets and previews of the page that is left. Dialogs without a choice stay until they are read.
 */
export function closePageOverlays() {
  for (const modal of overlays.modals) if (modal.showCancel !== false && !modal.stays) modal.answer(false)
  if (overlays.loading) overlays.loading = { title: overlays.loading.title }
  overlays.sheet?.answer()
  overlays.preview = undefined
}

/**
 * Cancels the topmost overlay, unless it has no cancel button or a POST blocks the user. Returns whether there was one.
 */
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

/** For Vant's `overlay-props`: a backdrop that closes its popup is a button and needs a label. */
export const namedOverlay: object = { 'aria-label': '收回弹层' }
