/** Returns the position on the screen of a point in an element. `share` is the part of the element above the point. */
function positionOf(element: Element, share: number): number {
  const { top, height } = element.getBoundingClientRect()
  return top + height * share
}

/** Returns the smallest element at a position. Unlike `elementFromPoint`, also works for hidden pages. */
function elementAt(parent: Element, position: number): Element {
  const child = [...parent.children].find((each) => {
    const { bottom, height } = each.getBoundingClientRect()
    return height && bottom > position
  })
  return child ? elementAt(child, position) : parent
}

/** Returns a function that scrolls a page back to the element that is now in its middle. */
function rememberPlace(scroller: Element) {
  // Near the top of the page, use an element above the middle, so that a page at its top stays there.
  const share = Math.min(scroller.scrollTop / scroller.clientHeight, 0.5)
  const position = positionOf(scroller, share)
  const element = elementAt(scroller, position)
  const { top, height } = element.getBoundingClientRect()
  return () => scroller.scrollBy(0, positionOf(element, (position - top) / height) - positionOf(scroller, share))
}

/**
 * Keeps the place on all open pages when the user unfolds or folds the phone. Everything grows or shrinks with the app's
 * width then, so the user would otherwise see another part of the page.
 */
export function keepPlaces() {
  const root = document.documentElement
  const app = document.getElementById('app')!
  let appWidth = app.clientWidth
  let screenHeight = innerHeight

  /**
   * The last scroll positions. Folding makes the pages shorter, so the browser may already have changed the positions when
   * it reports the new width.
   */
  const scrollTops = new WeakMap<EventTarget, number>()
  const remember = ({ target }: Event) => void scrollTops.set(target!, (target as Element).scrollTop)
  document.addEventListener('scroll', remember, { capture: true, passive: true })

  addEventListener('resize', () => {
    const heightBefore = screenHeight
    screenHeight = innerHeight
    // The keyboard only changes the height. A phone only lies on its side during a full-screen video, and the pages have
    // their old width again afterwards.
    const liesOnItsSide = screen.height < 440
    if (app.clientWidth === appWidth || liesOnItsSide) return

    // Return to the old layout for a moment, to find the elements that the user has seen.
    root.style.fontSize = `${appWidth / 10}px`
    // On the discover page, each tab scrolls by itself.
    const scrollers = [...app.querySelectorAll('.page-scroller, .feed-area')]
    for (const scroller of scrollers) scroller.scrollTop = scrollTops.get(scroller) ?? scroller.scrollTop
    const returns = scrollers.map(rememberPlace)
    const field = app.querySelector(':read-write:focus')
    const fieldPosition = field ? positionOf(field, 0.5) : -1
    const isFieldVisible = fieldPosition > 0 && fieldPosition < heightBefore
    root.style.fontSize = ''

    const growth = app.clientWidth / appWidth
    appWidth = app.clientWidth
    // Vant sets the height of these fields in pixels, and only when the user types.
    for (const { style } of app.querySelectorAll<HTMLElement>('textarea[style*=height]'))
      style.height = `${parseFloat(style.height) * growth}px`
    for (const returnToPlace of returns) returnToPlace()
    for (const scroller of scrollers) scrollTops.set(scroller, scroller.scrollTop)
    if (isFieldVisible) field!.scrollIntoView({ block: 'nearest' })
  })
}
