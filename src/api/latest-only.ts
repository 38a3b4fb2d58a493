let requests = 0
const newestApplied = new WeakMap<object, number>()

/**
 * Prevents an older response from overwriting a newer one. Call this function before each request that refetches
 * `thing`. Call the returned function directly before you apply the response. It returns false if the response to a
 * later request has already been applied.
 */
export function latestOnly(thing: object): () => boolean {
  const request = ++requests
  return () => request > (newestApplied.get(thing) ?? 0) && !!newestApplied.set(thing, request)
}
