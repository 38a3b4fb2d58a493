/** A scroller counts as scrolled to the bottom if less than this is left to scroll, in CSS pixels. */
const BOTTOM_ZONE = 120

/** The smallest height of a row in any list of the app, in CSS pixels. */
const LOWEST_ROW = 40

/**
 * Returns whether a visible list is too short to be scrolled, so that the app has to load more rows without a scroll
 * event. Also checks the number of loaded `rows`, because the newest may not be rendered yet.
 */
export const isUnfilledBy = (rows: number, { scrollHeight, clientHeight }: Element) =>
  scrollHeight - clientHeight < BOTTOM_ZONE && rows * LOWEST_ROW < clientHeight

/**
 * Returns a function to call at every scroll event. That function returns true once when the user reaches the bottom.
 * It can return true again after the content has grown, or after the user has scrolled up.
 */
export function bottomWatcher() {
  let reportedAt = 0
  return ({ scrollTop, scrollHeight, clientHeight }: Element) => {
    const atBottom = scrollTop > 0 && scrollHeight - scrollTop - clientHeight < BOTTOM_ZONE
    const isNews = atBottom && Math.abs(scrollHeight - reportedAt) > BOTTOM_ZONE
    reportedAt = atBottom ? scrollHeight : 0
    return isNews
  }
}
