/** A scroller counts as scrolled to the bottom if less than this is left to scroll, in CSS pixels. */
const BOTTOM_ZONE = 120

/** The smallest height of a row in any list of the app, in CSS pixels. */
const LOWEST_ROW = 40

/** Returns whether the loaded rows are too few to fill the screen, so that the user cannot scroll. */
export function isUnfilledBy(loadedRows: number, { scrollHeight, clientHeight }: Element) {
  const canScroll = scrollHeight - clientHeight >= BOTTOM_ZONE
  // Also estimate the height from the number of rows, because some of them may not be rendered yet.
  const minHeight = loadedRows * LOWEST_ROW
  return !canScroll && minHeight < clientHeight
}

/** Returns a function that checks at every scroll event whether the user has just reached the bottom. */
export function bottomWatcher() {
  let wasAtBottom = false
  let previousHeight = 0
  return ({ scrollTop, scrollHeight, clientHeight }: Element) => {
    const isAtBottom = scrollTop > 0 && scrollHeight - scrollTop - clientHeight < BOTTOM_ZONE
    // If the list has grown since the last scroll event, the user has reached a new bottom.
    const hasNewContent = Math.abs(scrollHeight - previousHeight) > BOTTOM_ZONE
    const hasReachedBottom = isAtBottom && (!wasAtBottom || hasNewContent)
    wasAtBottom = isAtBottom
    previousHeight = scrollHeight
    return hasReachedBottom
  }
}
