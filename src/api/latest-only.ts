let requests = 0
const newestApplied = new WeakMap<object, number>()

/** Prevents an older response from overwriting a newer one. Call this function before each request for `thing`. */
export function latestOnly(thing: object): () => boolean {
  const request = ++requests
  // Call the returned function directly before you apply the response. False means that the response is outdated.
  return () => request > (newestApplied.get(thing) ?? 0) && !!newestApplied.set(thing, request)
}
