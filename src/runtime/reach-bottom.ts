/** How near the end, in screen pixels, counts as the bottom. */
const BOTTOM_ZONE = 120

/** Gives a function to ask at every scroll. It says yes once at the bottom, and again when that was left or has moved. */
export function bottomWatcher() {
  let reportedAt = 0
  return ({ scrollTop, scrollHeight, clientHeight }: Element) => {
    const atBottom = scrollTop > 0 && scrollHeight - scrollTop - clientHeight < BOTTOM_ZONE
    const isNews = atBottom && Math.abs(scrollHeight - reportedAt) > BOTTOM_ZONE
    reportedAt = atBottom ? scrollHeight : 0
    return isNews
  }
}
