let requests = 0
const newestApplied = new WeakMap<object, number>()

/**
 * Prevents an older response from overwriting a newer one. Call this function before each request, and pass the object
 * that the response will update, for example a list.
 */
export function latestOnly(target: object): () => boolean {
  const request = ++requests
  // Call the returned function directly before you apply the response. False means that the response is outdated.
  return () => request > (newestApplied.get(target) ?? 0) && !!newestApplied.set(target, request)
}
