let requests = 0
const newestApplied = new WeakMap<object, number>()

/**
 * Guards against responses that arrive out of order. Call this function before each request that refreshes `thing`, for
 * example a list. Call the returned function when the response arrives: it returns false if the response must be
 * ignored, because `thing` already has newer data.
 */
export function latestOnly(thing: object): () => boolean {
  const request = ++requests
  return () => request > (newestApplied.get(thing) ?? 0) && !!newestApplied.set(thing, request)
}
