/** Adds the functions that web views before Chrome 111 lack. Newer ones do not load this file: see `start.ts`. */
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
import 'wicg-inert'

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

/**
 * Sets `--text-zoom` to the factor by which the phone enlarges texts. Web views before Chrome 109 need it, because they
 * lack the unit `lh`: see `scripts/older-styles.ts`.
 */
const SIZE = 14
const sample = document.createElement('span')
sample.textContent = '字'
sample.style.cssText = `position: absolute; font-size: ${SIZE}px; line-height: 1`
document.body.append(sample)
document.documentElement.style.setProperty('--text-zoom', `${sample.getBoundingClientRect().height / SIZE}`)
sample.remove()
