let requests = 0
const newestApplied = new WeakMap<object, number>()

/**
 * Guards against responses that arrive out of order. Call this function before refetching `thing`. The returned function
 * says whether this response is still the newest and may be applied.
 */
export function latestOnly(thing: object): () => boolean {
  const request = ++requests
  return () => request > (newestApplied.get(thing) ?? 0) && !!newestApplied.set(thing, request)
}
