import type { Directive } from 'vue'
import { afterFrame } from '@/runtime'

/** How far above and below the visible part of a page pictures are loaded. */
const AHEAD = '1200px 0px'
/** The same for a strip that scrolls sideways: one more width of the strip. */
const AHEAD_IN_STRIP = '0px 100%'
/** The greatest height of a card or strip, in pixels. */
const CARD_HEIGHT = 400

/** The observers of the pictures that are not near the screen yet. */
const observers = new WeakMap<HTMLImageElement, IntersectionObserver>()

function stopObserving(picture: HTMLImageElement) {
  observers.get(picture)?.disconnect()
  observers.delete(picture)
}

/** Calls `action` when the picture, or the `card` around it, is near the visible part of a scroller. */
function whenNear(picture: HTMLImageElement, card: Element, scroller: IntersectionObserverInit, action: () => void) {
  stopObserving(picture)
  const observer = new IntersectionObserver((changes) => {
    if (!changes.some(({ isIntersecting }) => isIntersecting)) return
    stopObserving(picture)
    action()
  }, scroller)
  observer.observe(card)
  observers.set(picture, observer)
}

/** Returns whether the browser has yet to load a lazy picture. */
const isWaiting = (picture: HTMLImageElement) => picture.loading === 'lazy' && !picture.complete && picture.isConnected

function loadWhenNear(picture: HTMLImageElement) {
  const path: Element[] = [picture]
  while (path[0]!.parentElement) path.unshift(path[0]!.parentElement)

  // Observe the whole card or strip. The browser reports no picture in a card that it does not render yet, nor beyond
  // the edge of a strip.
  const card = path.find(({ clientHeight }) => clientHeight > 0 && clientHeight <= CARD_HEIGHT) ?? picture
  const cardPath = path.splice(path.indexOf(card))
  const root = path.reverse().find((element) => /auto|scroll/.test(getComputedStyle(element).overflowY))

  whenNear(picture, card, { root, rootMargin: AHEAD }, () => {
    const load = () => void (picture.loading = 'eager')
    const strip = cardPath.find(({ scrollWidth, clientWidth }) => scrollWidth > clientWidth)
    if (strip) whenNear(picture, picture, { root: strip, rootMargin: AHEAD_IN_STRIP }, load)
    else load()
  })
}

function observe(picture: HTMLImageElement) {
  // Wait for the frame, because reading sizes earlier would lay out the page twice.
  if (isWaiting(picture)) afterFrame(() => isWaiting(picture) && loadWhenNear(picture))
}

/**
 * Loads an `<img loading="lazy">` shortly before it becomes visible. Browsers start too late, because they do not look
 * ahead inside a scroller.
 */
export const vLoadAhead: Directive<HTMLImageElement> = {
  mounted: observe,
  updated: observe,
  beforeUnmount(picture) {
    stopObserving(picture)
    // Before version 120, Chromium keeps a removed page in memory as long as one of its lazy pictures has not loaded.
    if (isWaiting(picture)) picture.removeAttribute('src')
  },
}
