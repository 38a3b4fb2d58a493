import type { App } from '../app'

/** What a thumb taps on the shown page but can hardly hit, as "width × height: element". */
export function smallTargets(app: App): Promise<string[]> {
  return app.page.evaluate(() => {
    const CONTROLS = 'a, button, input, textarea, select, [role=button], [role=link], [role=tab], [role=switch]'
    /** The 44 pixels of a thumb, less what rounding takes; and what must be left between two neighbours. */
    const [ENOUGH, SHARED] = [42, 30]

    /** How far from its middle a control can be hit in one direction, and whether another one begins there. */
    function reach(control: Element, x: number, y: number, stepX: number, stepY: number) {
      const scroller = control.closest('.page-scroller')
      for (let way = 1; way < ENOUGH; way++) {
        const hit = document.elementFromPoint(x + way * stepX, y + way * stepY)
        // Beyond the edge of the screen a thumb needs no more room, and from under a bar the control can be scrolled.
        if (!hit || (scroller && !scroller.contains(hit))) return { way: ENOUGH, shared: false }
        // What surrounds it and is tapped too does the same, as a label does for its field.
        if (control.contains(hit) || (hit.contains(control) && hit.matches(`${CONTROLS}, label`))) continue
        return { way: way - 1, shared: !!hit.closest(CONTROLS) }
      }
      return { way: ENOUGH, shared: false }
    }

    return [...document.querySelectorAll(`.page[data-shown=true] :is(${CONTROLS})`)].flatMap((control) => {
      const { left, top, width, height } = control.getBoundingClientRect()
      const [x, y] = [left + width / 2, top + height / 2]
      // Hidden, covered, or a link within a text, which is as high as its line.
      if (!width || control.matches(':disabled') || !control.contains(document.elementFromPoint(x, y))) return []
      const { display, pointerEvents } = getComputedStyle(control)
      // Of a map's marker only the parts are hit, so that they leave room for their neighbours.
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
