import { nextTick, watch } from 'vue'
import { closeTopmost, currentPage } from './navigation'
import { overlays } from './overlays'

/** Controls that the browser does not know as such, so that they have neither the focus nor the keys of a real one. */
const CONTROLS = ':is([role=link], [role=button], [role=checkbox], [role=radio], [role=switch]):not(a, button, input)'

/** Open popups, and the panel of a search or filter bar. */
const LAYERS = `:is(.drop, [role=dialog]:not(.drop *)):not(
  [style*='display: none'], [class*='-leave-active'], .page[data-shown=false] *
)`

/** Shows that the app is busy, and takes the taps meanwhile. */
const NOTICES = '.mask, .notice'

const zIndexOf = ({ style }: HTMLElement) => Number(style.zIndex)

const topLayer = () =>
  [...document.querySelectorAll<HTMLElement>(LAYERS)].reduce<HTMLElement | undefined>(
    (top, layer) => (top && zIndexOf(top) > zIndexOf(layer) ? top : layer),
    undefined,
  )

/** Returns the largest elements in `root` that have no part in `kept`. */
const restOf = (root: Element, kept: readonly Element[]): Element[] =>
  [...root.children].flatMap((child) => {
    if (kept.includes(child) || child.matches(NOTICES)) return []
    return kept.some((part) => child.contains(part)) ? restOf(child, kept) : [child]
  })

/** Returns what a layer covers. Above the bar that a panel belongs to, the page stays in use. */
function coveredBy(layer: HTMLElement): Element[] {
  const bar = document.querySelector(`[aria-owns='${layer.id}']`)
  const backdrop = layer.previousElementSibling
  const kept = [layer, bar, backdrop?.matches('.van-overlay') ? backdrop : null].filter((part) => part !== null)
  const rest = restOf(document.getElementById('app')!, kept)
  return bar ? rest.filter((part) => bar.compareDocumentPosition(part) & Node.DOCUMENT_POSITION_FOLLOWING) : rest
}

/** The top popup, or else the page. */
let top: HTMLElement | null = null
let inert: Element[] = []
/** What had the focus in a page or a popup when another one came over it. */
const focused = new WeakMap<HTMLElement, HTMLElement>()

/** Gives an element the focus back. */
function returnTo(element: HTMLElement) {
  if (!element.matches(':read-write')) return element.focus({ preventScroll: true })
  // A text field would open the phone's keyboard, or its popup again. So only the Tab key goes on from there.
  const place = document.createElement('i')
  place.tabIndex = -1
  element.after(place)
  place.focus({ preventScroll: true })
  place.remove()
}

/** Keeps the focus in the top popup, and gives it back to what lies below when the popup closes. */
function followLayers() {
  const layer = topLayer()
  const next = layer ?? document.querySelector<HTMLElement>('.page[data-shown=true]')
  if (next === top) return
  const active = document.activeElement as HTMLElement
  if (top?.contains(active)) focused.set(top, active)
  top = next

  for (const part of inert) part.removeAttribute('inert')
  inert = layer ? coveredBy(layer).filter((part) => !part.hasAttribute('inert')) : []
  for (const part of inert) part.setAttribute('inert', '')

  if (active !== document.body && !active.closest('[inert], [class*=-leave-active], .page[data-shown=false]')) return
  const last = next && focused.get(next)
  if (last?.isConnected) returnTo(last)
  else layer?.focus({ preventScroll: true })
}

/** Puts the controls in an element into the order of the Tab key. */
function reachControls(parent: ParentNode) {
  for (const control of parent.querySelectorAll<HTMLElement>(`${CONTROLS}:not([tabindex])`)) control.tabIndex = 0
}

/** Lets the focus pass over the slides that a carousel does not show. To move there would shift the carousel. */
function skipHiddenSlides() {
  const hidden = [...document.querySelectorAll('.page[data-shown=true] .van-swipe-item:not([inert])')].filter(
    (slide) => {
      const [own, view] = [slide, slide.closest('.van-swipe')!].map((part) => part.getBoundingClientRect())
      return Math.abs(own!.left - view!.left) > view!.width / 2 || Math.abs(own!.top - view!.top) > view!.height / 2
    },
  )
  for (const slide of hidden) slide.setAttribute('inert', '')
  // The focus has moved by then, and a finger may want the next slide.
  setTimeout(() => hidden.forEach((slide) => slide.removeAttribute('inert')))
}

function onKey(event: KeyboardEvent) {
  if (event.key === 'Tab') return skipHiddenSlides()

  const target = event.target as HTMLElement
  const isTyped = target.matches(':read-write')
  const isBusy = document.querySelector('.mask') && !target.closest(NOTICES)
  const swallow = () => {
    event.preventDefault()
    event.stopPropagation()
  }
  if (event.isComposing) return
  if (event.key === 'Escape' && closeTopmost()) return swallow()
  if (event.key !== 'Enter' && (event.key !== ' ' || isTyped)) return
  // As a second tap would be. A key that is held would also confirm the dialog that it has opened.
  if (isBusy || (event.repeat && !isTyped)) return swallow()
  if (!target.matches(CONTROLS) || (event.key === ' ' && target.matches('[role=link]'))) return
  swallow()
  target.click()
}

/** Lets the app be used without a finger. It is loaded after the first page, which most people touch. */
export function serveKeyboard() {
  addEventListener('keydown', onKey, true)
  const observer = new MutationObserver((changes) => {
    const changed = changes.map(({ type, target }) => (type === 'childList' ? target : target.parentNode))
    for (const parent of new Set(changed)) if (parent) reachControls(parent as Element)
    // The code of a popup may come late.
    followLayers()
  })
  observer.observe(document.body, { subtree: true, childList: true, attributeFilter: ['role'] })
  reachControls(document)
  watch(
    () => [currentPage(), currentPage()?.backTakers.length, overlays.modals[0], overlays.sheet, overlays.preview],
    // A popup that closes is marked so at the end of its update.
    () => nextTick(followLayers),
    { immediate: true },
  )
}
