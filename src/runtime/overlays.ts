import { computed, shallowReactive, watch } from 'vue'
import { startTimer, wasAwaySince, whenAppVisible } from '@/platform/away'

export interface ToastOptions {
  icon?: 'none' | 'success'
  duration?: number
  /** Blocks all taps while the toast is visible. */
  mask?: boolean
  /** Do not show this toast while another toast or a dialog is visible. For messages that the user need not read. */
  yields?: boolean
}

type Toast = ToastOptions & { title: string }

export interface ModalOptions {
  title?: string
  content?: string
  showCancel?: boolean
  confirmText?: string
  confirmColor?: string
  /** The dialog stays open when the user leaves the page that has opened it. */
  stays?: boolean
  /** Handles the back key, which otherwise cancels the dialog. */
  onBack?(): void
}

/** Like `ModalOptions`. A function as `content` lets the text change while the dialog is open. */
type DialogOptions = Omit<ModalOptions, 'content'> & { content?: string | (() => string) }

export interface PreviewOptions {
  loop?: boolean
  /** How the preview shows which picture is visible: as "1 / 3" (number), as a row of dots (default), or not at all. */
  indicator?: 'number' | 'default' | 'none'
}

/**
 * The open overlays, which are above all pages. `overlay-host.vue` renders them. Hiding the toast does not hide the
 * loading overlay, and vice versa.
 */
export const overlays = shallowReactive<{
  toast?: Toast
  loading?: { title: string; mask?: boolean }
  /** The POST requests that the user has to wait for. `leave` ends the wait before the response arrives. */
  waits: readonly { leave?(): void }[]
  /** The open dialogs. Only the first one is visible; the others wait until it is closed. */
  modals: (DialogOptions & { answer(confirmed: boolean): void })[]
  sheet?: { items: string[]; answer(index?: number): void }
  preview?: PreviewOptions & { urls: string[]; index: number }
}>({ modals: [], waits: [] })

/** Keeps the last value when `current` returns undefined. For example, a toast needs its text while it fades out. */
export const lingering = <T>(current: () => T | undefined) => computed<T | undefined>((last) => current() ?? last)

const WAITING = '加载中...'

/** Returns how long a toast with this text stays visible, in milliseconds. */
const readingTime = (text: string) => Math.max(1500, String(text).length * 120)

/** Hides a toast after its time. If the user was away meanwhile, shows the text for the same time again. */
function hideWhenRead(toast: Toast) {
  const shownAt = performance.now()
  async function end() {
    const isReplaced = overlays.toast !== toast
    if (isReplaced) return
    if (!wasAwaySince(shownAt)) return hideToast()
    // Do not block taps any longer.
    const remaining = (overlays.toast = { ...toast, mask: false })
    await whenAppVisible()
    hideWhenRead(remaining)
  }
  startTimer(toast.duration ?? readingTime(toast.title), end, { restarts: false })
}

export function showToast(title: string, options: ToastOptions = {}) {
  if (options.yields && (overlays.toast || overlays.modals.length)) return
  hideWhenRead((overlays.toast = { title, ...options }))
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

/** How long the app waits for data that it can do without, such as the site's settings, in milliseconds. */
const TIMEOUT = 4000
/** The promises that have already timed out. `waitWithTimeout` does not wait for them again. */
const overdue = new WeakSet<Promise<unknown>>()

/** Resolves to undefined if `work` takes too long. Shows a loading overlay meanwhile, except at the app's start. */
export async function waitWithTimeout<Result>(work?: Promise<Result>, isStart = false): Promise<Result | undefined> {
  if (!work || overdue.has(work)) return undefined
  const notice = setTimeout(() => isStart || overlays.loading || showLoading(WAITING), 300)
  const timeout = new Promise<void>((resolve) => startTimer(TIMEOUT, resolve))
  try {
    return await Promise.race([work, timeout.then(() => void overdue.add(work))])
  } finally {
    clearTimeout(notice)
    if (overlays.loading?.title === WAITING) hideLoading()
  }
}

/** Blocks taps, the back key and navigation until `work` settles. With `mayLeave`, the user can stop waiting. */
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

/** Makes the app usable again after a logout, even if a POST in flight still blocks taps. */
export function stopWaiting() {
  if (!overlays.waits.length) return
  overlays.waits = []
  hideLoading()
}

/** Resolves when taps and navigation are not blocked. A POST request blocks them until its response arrives. */
export async function whenSettled() {
  const isFree = () => !overlays.waits.length
  if (!isFree()) await new Promise<unknown>((resolve) => watch(isFree, resolve, { once: true, flush: 'sync' }))
}

/** Shows a dialog. Resolves to true if the user confirms it, and to false if they cancel. */
export function showModal(options: DialogOptions): Promise<boolean> {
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

/** Shows an action sheet. Resolves to the index of the selected item, or to undefined if the user cancels. */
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

/** Shows pictures full screen. `index` is the index of the picture to show first. */
export function previewImage(urls: string[], index = 0, options: PreviewOptions = {}) {
  overlays.preview = { ...options, urls, index }
}

const hasCancelButton = ({ showCancel }: DialogOptions) => showCancel !== false

/** Closes the action sheet, the picture preview and most dialogs of the page that the user leaves. */
export function closePageOverlays() {
  // A dialog without a cancel button stays open, because the user has to read its message.
  for (const modal of overlays.modals) if (hasCancelButton(modal) && !modal.stays) modal.answer(false)
  // The loading overlay stays visible until its work has ended, but it no longer blocks taps.
  if (overlays.loading) overlays.loading = { ...overlays.loading, mask: false }
  overlays.sheet?.answer()
  overlays.preview = undefined
}

/**
 * Handles the back key: cancels the topmost overlay, unless a POST in flight blocks the key. Returns true if the key
 * has been handled or blocked. The page must then stay open.
 */
export function dismissOverlay(): boolean {
  const isBlockedByPost = overlays.waits.length > 0
  if (isBlockedByPost) return true
  const [modal] = overlays.modals
  if (modal) {
    if (modal.onBack) modal.onBack()
    else if (hasCancelButton(modal)) modal.answer(false)
  } else if (overlays.sheet) overlays.sheet.answer()
  else if (overlays.preview) overlays.preview = undefined
  else return false
  return true
}

/** Props for a backdrop that closes its popup when tapped. The label tells users of screen readers what a tap does. */
export const namedOverlay: object = { 'aria-label': '收回弹层' }
