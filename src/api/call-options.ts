/**
 * What may be special about a call. What holds for every call of an endpoint stands in its row, and holds for the posts
 * of forms too, which know only the path; a call can add to it.
 */
export interface CallOptions {
  /** The version segment of the address, where it is not the build's; '' for none. */
  version?: 'v2' | ''
  /** Outlives navigation, as every POST does that the user waits for. */
  keep?: boolean
  /** This POST only accompanies what the user does, who goes on meanwhile. */
  background?: boolean
  /** Whoever waits for this POST cannot stop waiting: they would pay once more. */
  binding?: boolean
  /** The caller reads every answer, whatever its code. */
  anyCode?: boolean
  /** Gives way to the next request in its lane, as a paged one does. */
  replaceable?: boolean
  /** By default its path. */
  lane?: unknown
}

const rows = new Map<string, CallOptions>()

export const callOptionsOf = (path: string): CallOptions => rows.get(path) ?? {}

export function setCallOptions(path: string, options?: CallOptions) {
  if (options) rows.set(path, { ...callOptionsOf(path), ...options })
}
