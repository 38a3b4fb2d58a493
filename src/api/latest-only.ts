let requests = 0
const newestApplied = new WeakMap<object, number>()

/**
 * Guards against responses that arrive out of order. Call this function before each request for new data of `thing`.
 * When the response arrives, call the returned function: it returns false if a newer response has already been applied.
 */
export function latestOnly(thing: object): () => boolean {
  const request = ++requests
  return () => request > (newestApplied.get(thing) ?? 0) && !!newestApplied.set(thing, request)
}
