/** A scroller counts as scrolled to the bottom if less than this is left to scroll, in CSS pixels. */
const BOTTOM_ZONE = 120

/** The smallest height of a row in any list of the app, in CSS pixels. */
const LOWEST_ROW = 40

/** Returns whether the app has to load more rows, because the list is too short to be scrolled. */
export const isUnfilledBy = (rows: number, { scrollHeight, clientHeight }: Element) =>
  // Also check the number of rows, because the newest ones may not be rendered yet.
  scrollHeight - clientHeight < BOTTOM_ZONE && rows * LOWEST_ROW < clientHeight

/** Returns a function that checks at every scroll event whether the user has just reached the bottom. */
export function bottomWatcher() {
  /** The content's height at the previous scroll event, or 0 if the user was not at the bottom then. */
  let previousBottom = 0
  return ({ scrollTop, scrollHeight, clientHeight }: Element) => {
    const atBottom = scrollTop > 0 && scrollHeight - scrollTop - clientHeight < BOTTOM_ZONE
    // If the user was already at the bottom, this is a new bottom only if the content's height has changed.
    const isNewBottom = atBottom && Math.abs(scrollHeight - previousBottom) > BOTTOM_ZONE
    previousBottom = atBottom ? scrollHeight : 0
    return isNewBottom
  }
}
