/** The user has reached the bottom of a scroller when less than this is left to scroll, in screen pixels. */
const BOTTOM_ZONE = 120

/** The height of the smallest rows that a list of the app can have, in screen pixels. */
const LOWEST_ROW = 40

/**
 * Returns whether a list with this number of rows is too short to scroll, so that the user cannot scroll to load more.
 * If the list should fill the screen but does not, its rows are not rendered yet: returns false. Also returns false for
 * a hidden scroller, which has no height.
 */
export const isUnfilledBy = (rows: number, { scrollHeight, clientHeight }: Element) =>
  scrollHeight - clientHeight < BOTTOM_ZONE && rows * LOWEST_ROW < clientHeight

/**
 * Returns a function to call at every scroll event. That function returns true when the user reaches the bottom. It
 * returns true again only after the content has grown, or after the user has scrolled up and down again.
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
