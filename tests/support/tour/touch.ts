import type { App } from '../app'

/** What a thumb taps on the shown page but can hardly hit, as "width × height: element". */
export function smallTargets(app: App): Promise<string[]> {
  return app.page.evaluate(() => {
    const CONTROLS = 'a, button, input, textarea, select, [role=button], [role=link], [role=tab], [role=switch]'
    /** The 44 pixels of a thumb, less what rounding takes; and what must be left between two neighbours. */
    const [ENOUGH, SHARED] = [42, 30]
    /** To ask for every pixel takes as long as to load the page, and nothing that can be tapped is narrower. */
    const STRIDE = 4

    /** What surrounds a control and is tapped too does the same, as a row does for its name and a label for its field. */
    const isPartOf = (control: Element, hit: Element | null) =>
      control.contains(hit) ||
      (!!hit?.contains(control) &&
        ((hit.matches('label') && 'labels' in control) || getComputedStyle(hit).cursor === 'pointer'))

    /** How far from its middle a control can be hit in one direction, and whether another one begins there. */
    function reach(control: Element, x: number, y: number, stepX: number, stepY: number) {
      const scroller = control.closest('.page-scroller')
      const hitAt = (way: number) => document.elementFromPoint(x + way * stepX, y + way * stepY)
      let way = STRIDE
      while (way < ENOUGH && isPartOf(control, hitAt(way))) way += STRIDE
      if (way >= ENOUGH) return { way: ENOUGH, shared: false }
      for (way -= STRIDE - 1; isPartOf(control, hitAt(way));) way++
      const hit = hitAt(way)
      // Beyond the edge of the screen a thumb needs no more room, and from under a bar the control can be scrolled.
      if (!hit || (scroller && !scroller.contains(hit))) return { way: ENOUGH, shared: false }
      return { way: way - 1, shared: !!hit.closest(CONTROLS) }
    }

    return [...document.querySelectorAll(`.page[data-shown=true] :is(${CONTROLS})`)].flatMap((control) => {
      const { left, top, width, height } = control.getBoundingClientRect()
      const [x, y] = [left + width / 2, top + height / 2]
      // Hidden, or half under an edge from where it can be moved.
      const shown = [0.1, 0.5, 0.9].every((part) =>
        isPartOf(control, document.elementFromPoint(x, top + height * part)),
      )
      if (!width || control.matches(':disabled') || !shown) return []
      const { display, pointerEvents } = getComputedStyle(control)
      // A link within a text is as high as its line, and of a map's marker only the parts are hit.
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
