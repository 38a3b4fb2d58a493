/** Adds the functions that web views before Chrome 110 lack. Newer ones do not load this file: see `start.ts`. */
import 'core-js/stable/array/at'
import 'core-js/stable/array/find-last'
import 'core-js/stable/array/find-last-index'
import 'core-js/stable/array/to-reversed'
import 'core-js/stable/array/to-sorted'
import 'core-js/stable/array/to-spliced'
import 'core-js/stable/array/with'
import 'core-js/stable/object/has-own'
import 'core-js/stable/string/at'
import 'core-js/stable/structured-clone'
import 'core-js/stable/typed-array/at'

window.reportError ??= (error) =>
  void setTimeout(() => {
    throw error
  })

// Before Chrome 98, an aborted signal has no reason.
if (!('reason' in AbortSignal.prototype)) {
  const reasons = new WeakMap<AbortSignal, unknown>()
  const { abort } = AbortController.prototype
  AbortController.prototype.abort = function (reason = new DOMException('Aborted', 'AbortError')) {
    if (!this.signal.aborted) reasons.set(this.signal, reason)
    abort.call(this)
  }
  Object.defineProperty(AbortSignal.prototype, 'reason', {
    get(this: AbortSignal) {
      return reasons.get(this)
    },
  })
}

AbortSignal.prototype.throwIfAborted ??= function () {
  if (this.aborted) throw this.reason
}

AbortSignal.timeout ??= (milliseconds) => {
  const controller = new AbortController()
  setTimeout(() => controller.abort(new DOMException('Timed out', 'TimeoutError')), milliseconds)
  return controller.signal
}

// Do not use the package `wicg-inert`, because it keeps every closed page with an inert element in memory.
if (!('inert' in HTMLElement.prototype)) {
  /** The elements that are hidden from screen readers as long as they are inert. */
  const hidden = new WeakSet<HTMLElement>()
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    get(this: HTMLElement) {
      return this.hasAttribute('inert')
    },
    set(this: HTMLElement, isInert: boolean) {
      this.toggleAttribute('inert', isInert)
      if (isInert && this.ariaHidden !== 'true') {
        hidden.add(this)
        this.ariaHidden = 'true'
      } else if (!isInert && hidden.delete(this)) this.ariaHidden = 'false'
    },
  })
  const style = document.createElement('style')
  style.textContent = '[inert], [inert] * { pointer-events: none !important }'
  document.head.append(style)
}

// Set `--text-zoom` to the factor by which the phone enlarges texts. Web views before Chrome 109 need it, because they
// lack the unit `lh`: see `scripts/older-styles.ts`.
const SIZE = 14
const sample = document.createElement('span')
sample.textContent = '字'
sample.style.cssText = `position: absolute; font-size: ${SIZE}px; line-height: 1`
document.body.append(sample)
document.documentElement.style.setProperty('--text-zoom', `${sample.getBoundingClientRect().height / SIZE}`)
sample.remove()
