/** The locks of the pages' buttons. */

/** The button that was tapped last, unless that was something else. It must not outlive its page. */
let tapped: WeakRef<Element> | undefined
const locked = new Set<Element>()

/** Hears every tap before the pages do. A locked button gets none. */
export function catchTap(event: Event) {
  const button = (event.target as Element).closest('button')
  tapped = button ? new WeakRef(button) : undefined
  if (button && locked.has(button)) event.stopPropagation()
}

/**
 * Locks the button whose tap has begun the work, until it is done. One that says by itself whether it is busy, as that
 * of a form does, is left alone.
 */
export async function lockButton<Result>(work: Promise<Result>): Promise<Result> {
  const button = tapped?.deref()
  if (!button || button.hasAttribute('aria-busy')) return work
  locked.add(button)
  button.setAttribute('aria-busy', 'true')
  try {
    return await work
  } finally {
    locked.delete(button)
    button.removeAttribute('aria-busy')
  }
}
