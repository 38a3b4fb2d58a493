let requests = 0
const newestApplied = new WeakMap<object, number>()

/**
 * Prevents an older response from overwriting a newer one in `target`, for example in a list:
 *
 *     const isNewest = latestOnly(list)
 *     const rows = await loadRows()
 *     if (isNewest()) showRows(rows)
 *
 * Call `isNewest` directly before you apply the response, because it also marks the response as applied.
 */
export function latestOnly(target: object): () => boolean {
  const request = ++requests
  return () => {
    const isNewest = request > (newestApplied.get(target) ?? 0)
    if (isNewest) newestApplied.set(target, request)
    return isNewest
  }
}
