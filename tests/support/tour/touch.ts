import type { App } from '../app'

/** Resolves to the controls of the visible page with too small touch targets, as "width × height: element". */
export function smallTargets(app: App): Promise<string[]> {
  return app.page.evaluate(() => {
    const CONTROLS = 'a, button, input, textarea, select, [role=button], [role=link], [role=tab], [role=switch]'
    /** The minimum size of a touch target: 44 pixels minus rounding errors, or 30 next to another control. */
    const [ENOUGH, SHARED] = [42, 30]
    /** The distance of tested points in pixels. Testing each pixel would take as long as loading the page. */
    const STRIDE = 4

    /** Whether a tap on `hit` activates the control. This includes its label, and a clickable element around it. */
    const isPartOf = (control: Element, hit: Element | null) =>
      control.contains(hit) ||
      (!!hit?.contains(control) &&
        ((hit.matches('label') && 'labels' in control) || getComputedStyle(hit).cursor === 'pointer'))

    /**
     * Returns how far the touch target extends from its centre in one direction, and whether another control follows.
     */
    function reach(control: Element, x: number, y: number, stepX: number, stepY: number) {
      const scroller = control.closest('.page-scroller')
      const hitAt = (way: number) => document.elementFromPoint(x + way * stepX, y + way * stepY)
      let way = STRIDE
      while (way < ENOUGH && isPartOf(control, hitAt(way))) way += STRIDE
      if (way >= ENOUGH) return { way: ENOUGH, shared: false }
      for (way -= STRIDE - 1; isPartOf(control, hitAt(way));) way++
      const hit = hitAt(way)
      // Targets at the edge of the screen are large enough, and those below a bar can be scrolled.
      if (!hit || (scroller && !scroller.contains(hit))) return { way: ENOUGH, shared: false }
      return { way: way - 1, shared: !!hit.closest(CONTROLS) }
    }

    return [...document.querySelectorAll(`.page[data-shown=true] :is(${CONTROLS})`)].flatMap((control) => {
      const { left, top, width, height } = control.getBoundingClientRect()
      const [x, y] = [left + width / 2, top + height / 2]
      // Skip controls that are hidden, or partly scrolled out of view.
      const shown = [0.1, 0.5, 0.9].every((part) =>
        isPartOf(control, document.elementFromPoint(x, top + height * part)),
      )
      if (!width || control.matches(':disabled') || !shown) return []
      const { display, pointerEvents } = getComputedStyle(control)
      // Skip links within a text, which are as high as a line, and map markers, of which only the parts can be tapped.
      if (display === 'inline' || pointerEvents === 'none') return []

      const sizes = [
        [reach(control, x, y, -1, 0), reach(control, x, y, 1, 0)],
        [reach(control, x, y, 0, -1), reach(control, x, y, 0, 1)],
      ].map(([before, after]) => ({
        size: before!.way + 1 + after!.way,
        least: before!.shared || after!.shared ? SHARED : ENOUGH,
      }))
      if (sizes.every(({ size, least }) => size >= least)) return []
      return [`${sizes.map(({ size }) => size).join(' × ')}: ${control.outerHTML.slice(0, 160)}`]
    })
  })
}
