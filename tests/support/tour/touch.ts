import type { App } from '../app'

/** What a thumb taps on the shown page but can hardly hit, as "width × height: element". */
export function smallTargets(app: App): Promise<string[]> {
  return app.page.evaluate(() => {
    const CONTROLS = 'a, button, input, textarea, select, [role=button], [role=link], [role=tab], [role=switch]'
    /** Half of the 44 pixels, less a rounded one; and the least that is left where a neighbour begins. */
    const [REACH, LEAST] = [21, 15]

    /** How far from its middle a control can be hit in one direction. */
    function reach(control: Element, x: number, y: number, stepX: number, stepY: number) {
      for (let way = 1; way <= REACH; way++) {
        const hit = document.elementFromPoint(x + way * stepX, y + way * stepY)
        if (!hit) return REACH
        if (control.contains(hit) || (hit.contains(control) && hit.matches(CONTROLS))) continue
        return way > LEAST && hit.closest(CONTROLS) ? REACH : way - 1
      }
      return REACH
    }

    return [...document.querySelectorAll(`.page[data-shown=true] :is(${CONTROLS})`)].flatMap((control) => {
      const { left, top, width, height } = control.getBoundingClientRect()
      const [x, y] = [left + width / 2, top + height / 2]
      // Hidden, covered, or a link within a text, which is as high as its line.
      if (!width || !control.contains(document.elementFromPoint(x, y))) return []
      if (getComputedStyle(control).display === 'inline') return []
      const wide = reach(control, x, y, -1, 0) + reach(control, x, y, 1, 0)
      const high = reach(control, x, y, 0, -1) + reach(control, x, y, 0, 1)
      return wide < 2 * REACH || high < 2 * REACH ? [`${wide} × ${high}: ${control.outerHTML.slice(0, 160)}`] : []
    })
  })
}
