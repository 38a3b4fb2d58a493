import type { App } from '../app'

/** Returns the controls of the shown page that cannot have the focus, so that nobody can use them without a finger. */
export function unreachable(app: App): Promise<string[]> {
  return app.page.evaluate(() => {
    const FOCUSABLE = 'a[href], button, input, textarea, select, [tabindex]'
    const looksTappable = (element: Element) => getComputedStyle(element).cursor === 'pointer'
    return [...document.querySelectorAll('.page[data-shown=true] *')]
      .filter((element) => {
        if (element.matches('[role=link], [role=button]')) return !element.matches(FOCUSABLE)
        // A row may be tapped beside the button that it holds.
        const isOutermost = looksTappable(element) && !looksTappable(element.parentElement!)
        return isOutermost && !element.closest(FOCUSABLE) && !element.querySelector(FOCUSABLE)
      })
      .map((control) => control.outerHTML.slice(0, 160))
  })
}
