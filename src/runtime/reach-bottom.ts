/** The user has reached the bottom of a scroller when less than this is left to scroll, in screen pixels. */
const BOTTOM_ZONE = 120

/** The height of the smallest rows that a list of the app can have, in screen pixels. */
const LOWEST_ROW = 40

/**
 * Returns whether a list has too few rows to fill its scroller, so that the user cannot scroll to load more. Checks the
 * number of rows too, because the content is also short while new rows are not rendered yet. Returns false for a hidden
 * scroller, whose height is 0.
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
