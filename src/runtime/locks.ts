/** The locks of the pages' buttons. */

/** What was tapped last: a button, or something else. */
let tapped: Element | null = null
const locked = new Set<Element>()

/** Hears every tap before the pages do. A locked button gets none. */
export function catchTap(event: Event) {
  tapped = (event.target as Element).closest('button')
  if (tapped && locked.has(tapped)) event.stopPropagation()
}

/**
 * Locks the button whose tap has begun the work, until it is done. One that says by itself whether it is busy, as that
 * of a form does, is left alone.
 */
export async function lockButton<Result>(work: Promise<Result>): Promise<Result> {
  const button = tapped?.hasAttribute('aria-busy') ? null : tapped
  if (!button) return work
  locked.add(button)
  button.setAttribute('aria-busy', 'true')
  try {
    return await work
  } finally {
    locked.delete(button)
    button.removeAttribute('aria-busy')
  }
}
