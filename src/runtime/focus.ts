import { nextTick, watch } from 'vue'
import { shell } from '@/platform/shell'
import { system } from '@/platform/system'
import { whenIdle } from './idle'
import { closeTopmost, currentPage } from './navigation'
import { overlays } from './overlays'

/** Matches elements such as `<div role="button">`, for which the browser does not handle the keyboard. */
const CONTROLS = ':is([role=link], [role=button], [role=checkbox], [role=radio], [role=switch]):not(a, button, input)'

/** Matches the panel that opens below a search or filter bar. */
const PANEL = '.drop'
const POPUP = `[role=dialog]:not(${PANEL} *)`
/** Matches closed popups, popups that are fading out, and everything on covered pages. */
const HIDDEN = "[style*='display: none'], [class*='-leave-active'], .page[data-shown=false] *"
const OPEN_LAYERS = `:is(${PANEL}, ${POPUP}):not(${HIDDEN})`

/** The CSS selector for the toast, the loading overlay, and the invisible mask that blocks taps during a POST. */
const NOTICES = '.mask, .notice'

const zIndexOf = ({ style }: HTMLElement) => Number(style.zIndex)

const topLayer = () =>
  [...document.querySelectorAll<HTMLElement>(OPEN_LAYERS)].reduce<HTMLElement | undefined>(
    (top, layer) => (top && zIndexOf(top) > zIndexOf(layer) ? top : layer),
    undefined,
  )

/** Returns the elements that must become `inert`: all except the notices and the `kept` ones. */
const restOf = (root: Element, kept: readonly Element[]): HTMLElement[] =>
  [...(root.children as HTMLCollectionOf<HTMLElement>)].flatMap((child) => {
    if (kept.includes(child) || child.matches(NOTICES)) return []
    // Do not make the parent of a kept element inert, because this would also affect the kept element.
    return kept.some((part) => child.contains(part)) ? restOf(child, kept) : [child]
  })

/** Returns the elements that an open popup or panel covers. */
function coveredBy(layer: HTMLElement): HTMLElement[] {
  const bar = document.querySelector(`[aria-owns='${layer.id}']`)
  const backdrop = layer.previousElementSibling
  const kept = [layer, bar, backdrop?.matches('.van-overlay') ? backdrop : null].filter((part) => part !== null)
  const rest = restOf(document.getElementById('app')!, kept)
  if (!bar) return rest
  // A panel only covers what is below its search or filter bar. The back button above, for example, stays usable.
  const isBelowBar = (part: Element) => bar.compareDocumentPosition(part) & Node.DOCUMENT_POSITION_FOLLOWING
  return rest.filter(isBelowBar)
}

/** The topmost popup or, if no popup is open, the visible page. */
let top: HTMLElement | null = null
let inert: HTMLElement[] = []
/** Remembers which element of each page or popup had the focus last. */
const focused = new WeakMap<HTMLElement, HTMLElement>()

/** Makes the Tab key continue after an element, without focusing the element. */
function continueTabbingAfter(element: HTMLElement) {
  const marker = document.createElement('i')
  marker.tabIndex = -1
  element.after(marker)
  marker.focus({ preventScroll: true })
  // The browser remembers the place of the removed marker for the Tab key.
  marker.remove()
}

function returnTo(element: HTMLElement) {
  const wouldOpenPhoneKeyboard = element.matches(':read-write')
  if (wouldOpenPhoneKeyboard) continueTabbingAfter(element)
  else element.focus({ preventScroll: true })
}

function isFocusLost() {
  const active = document.activeElement!
  return active === document.body || !!active.closest('[inert], [class*=-leave-active], .page[data-shown=false]')
}

/** Keeps the focus in the topmost popup. When this popup closes, moves the focus back to the page or popup below. */
function followLayers() {
  const layer = topLayer()
  const next = layer ?? document.querySelector<HTMLElement>('.page[data-shown=true]')
  if (next === top) return
  const active = document.activeElement as HTMLElement
  if (top?.contains(active)) focused.set(top, active)
  top = next

  for (const part of inert) part.inert = false
  inert = layer ? coveredBy(layer).filter((part) => !part.inert) : []
  for (const part of inert) part.inert = true

  if (!isFocusLost()) return
  const last = next && focused.get(next)
  if (last?.isConnected) returnTo(last)
  else layer?.focus({ preventScroll: true })
}

/** Moves the focus to the title of a newly opened page, because screen readers then read it aloud. */
function announcePage() {
  if (!top?.matches('.page') || focused.has(top)) return
  const title = top.querySelector<HTMLElement>('h1')
  // Some pages have no title until their code has loaded.
  if (!title) return
  focused.set(top, title)
  if (!isFocusLost()) return
  title.tabIndex = -1
  title.focus({ preventScroll: true })
}

/** Makes the controls inside an element reachable with the Tab key. */
function reachControls(parent: ParentNode) {
  for (const control of parent.querySelectorAll<HTMLElement>(`${CONTROLS}:not([tabindex])`)) control.tabIndex = 0
}

/**
 * Makes the Tab key skip the slides that a carousel does not show. Focusing a hidden slide would shift the carousel.
 */
function skipHiddenSlides() {
  const hidden = [...document.querySelectorAll('.page[data-shown=true] .van-swipe-item:not([inert])')].filter(
    (slide) => {
      const [own, view] = [slide, slide.closest('.van-swipe')!].map((part) => part.getBoundingClientRect())
      return Math.abs(own!.left - view!.left) > view!.width / 2 || Math.abs(own!.top - view!.top) > view!.height / 2
    },
  )
  for (const slide of hidden) slide.setAttribute('inert', '')
  const makeUsableAgain = () => hidden.forEach((slide) => slide.removeAttribute('inert'))
  // The browser moves the focus right after this function, so wait for that.
  setTimeout(makeUsableAgain)
}

function onKey(event: KeyboardEvent) {
  if (event.key === 'Tab') {
    // Enables the focus ring: see `base.css`.
    document.documentElement.setAttribute('data-uses-tab-key', '')
    return skipHiddenSlides()
  }

  const target = event.target as HTMLElement
  const isInTextField = target.matches(':read-write')
  const areTapsBlocked = document.querySelector('.mask') && !target.closest(NOTICES)
  const swallow = () => {
    event.preventDefault()
    event.stopPropagation()
  }
  if (event.isComposing) return
  if (event.key === 'Escape' && closeTopmost()) return swallow()
  if (isInTextField || (event.key !== 'Enter' && event.key !== ' ')) return
  if (areTapsBlocked) return swallow()
  // Ignore the repeated events of a key that is held down, because they could confirm a dialog that has just opened.
  if (event.repeat) return swallow()
  if (!target.matches(CONTROLS) || (event.key === ' ' && target.matches('[role=link]'))) return
  swallow()
  target.click()
}

/** Scrolls to the field in which the user is typing, if it is not visible. */
function revealFocusedField() {
  const field = document.querySelector<HTMLElement>(':read-write:focus')
  field?.scrollIntoView({ block: 'nearest' })
  if (!field?.isContentEditable) return
  // A text editor may be taller than the screen, so also scroll to the paragraph with the cursor.
  const cursor = getSelection()?.focusNode
  const paragraph = cursor instanceof Element ? cursor : cursor?.parentElement
  paragraph?.scrollIntoView({ block: 'nearest' })
}

function follow() {
  followLayers()
  // Wait until the page has been drawn. Otherwise, `focus` would delay the page, because it needs the layout.
  if (top && !focused.has(top)) whenIdle(announcePage, 500)
}

/**
 * Makes the app usable with a keyboard, and iPhones with the one on the screen. Loaded after the first page, because it
 * does not need them yet.
 */
export function serveKeyboard() {
  // A dialog may already be open. `followLayers` then remembers which button has opened it.
  top = document.querySelector('.page[data-shown=true]')
  addEventListener('keydown', onKey, true)
  const observer = new MutationObserver((changes) => {
    const changed = changes.map(({ type, target }) => (type === 'childList' ? target : target.parentNode))
    for (const parent of new Set(changed)) if (parent) reachControls(parent as Element)
    follow()
  })
  observer.observe(document.body, { subtree: true, childList: true, attributeFilter: ['role'] })
  reachControls(document)
  watch(
    () => [currentPage(), currentPage()?.backHandlers.length, overlays.modals[0], overlays.sheet, overlays.preview],
    // `follow` looks for open popups in the DOM, so let Vue update the DOM first.
    () => nextTick(follow),
    { immediate: true },
  )
  shell.showKeyboardBar()
  // The phone's keyboard makes the window lower. Android then scrolls to the field, but `@capacitor/keyboard` prevents
  // iPhones from doing so.
  watch(
    () => system.info.windowHeight,
    (height, before) => system.isIOS() && height < before && revealFocusedField(),
    { flush: 'post' },
  )
}
