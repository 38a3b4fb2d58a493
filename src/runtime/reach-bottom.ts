/** How close to the end the user has to scroll, in screen pixels. */
const BOTTOM_ZONE = 120

/** The height of the lowest rows, in screen pixels. */
const LOWEST_ROW = 40

/**
 * Whether so many rows leave the scroller unfilled, so that nobody can scroll to their end. More rows than fit on the
 * screen do not, because they may not be drawn yet. Neither does a hidden scroller, which has no height.
 */
export const isUnfilledBy = (rows: number, { scrollHeight, clientHeight }: Element) =>
  scrollHeight - clientHeight < BOTTOM_ZONE && rows * LOWEST_ROW < clientHeight

/**
 * Returns a function to call on every scroll. It returns true once at the bottom, and again after the content has
 * grown.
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
