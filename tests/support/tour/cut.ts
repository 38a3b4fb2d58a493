import type { App } from '../app'

/**
 * Resolves to the texts of the visible page and its popups that do not fit: cut off by an edge, outside of their
 * background, or overlapping another text. Texts that end with "…" or can be scrolled are allowed.
 */
export function cutTexts(app: App): Promise<string[]> {
  return app.page.evaluate(() => {
    type Box = { left: number; top: number; right: number; bottom: number }
    type Line = Box & { element: HTMLElement; text: string }

    /** The tolerance in pixels, for rounding errors. */
    const SLACK = 1
    const pen = document.createElement('canvas').getContext('2d')!

    /** Returns the boxes of the letters themselves, because the box of a line is taller. */
    function linesOf(node: Text): Line[] {
      const element = node.parentElement!
      const { fontWeight, fontFamily } = getComputedStyle(element)
      pen.font = `${fontWeight} 100px ${fontFamily}`
      const font = pen.measureText(node.data.trim())
      const range = document.createRange()
      range.selectNodeContents(node)
      return [...range.getClientRects()].map(({ left, right, top, height }) => {
        const scale = height / (font.fontBoundingBoxAscent + font.fontBoundingBoxDescent)
        const baseline = top + font.fontBoundingBoxAscent * scale
        return {
          left,
          right,
          top: baseline - font.actualBoundingBoxAscent * scale,
          bottom: baseline + font.actualBoundingBoxDescent * scale,
          element,
          text: node.data.trim(),
        }
      })
    }

    const isPainted = ({ backgroundColor, backgroundImage, borderBottomWidth, borderTopWidth }: CSSStyleDeclaration) =>
      !backgroundColor.endsWith(', 0)') ||
      backgroundImage !== 'none' ||
      (parseFloat(borderBottomWidth) > 0 && parseFloat(borderTopWidth) > 0)

    const lines: Line[] = []
    const faults: string[] = []
    const nameOf = (element: Element) =>
      [element.parentElement!, element]
        .map(({ localName, classList }) => [localName, ...classList].join('.'))
        .join(' > ')
    const report = (fault: string, { element, text }: Line, by: Element) =>
      faults.push(`"${text.slice(0, 20)}" in ${nameOf(element)} ${fault} ${nameOf(by)}`)

    /** Reports a line that is cut off or outside of its background. Returns its visible part, if any. */
    function check(line: Line): Line | undefined {
      let isOnGround = false
      for (let box: HTMLElement | null = line.element; box && !box.matches('.page, body'); box = box.parentElement) {
        const style = getComputedStyle(box)
        if (/^(inline|contents)$/.test(style.display)) continue
        const { left, top, right, bottom } = box.getBoundingClientRect()
        if (/auto|scroll/.test(style.overflowY)) return line.top >= top && line.bottom <= bottom ? line : undefined
        const isCut = line.top < top - SLACK || line.bottom > bottom + SLACK
        if (/hidden|clip/.test(style.overflowY)) {
          const isOut =
            line.bottom <= top + SLACK || line.top >= bottom - SLACK || line.right <= left || line.left >= right
          if (isOut) return
          // Allow folded sections, which have a `maxHeight` and a button to show the rest.
          if (isCut && !box.style.maxHeight) report('cut by', line, box)
          if (isCut || /auto|scroll/.test(style.overflowX)) return line
          line = { ...line, left: Math.max(left, line.left), right: Math.min(right, line.right) }
        }
        if (isOnGround || !isPainted(style)) continue
        isOnGround = true
        if (isCut || line.left < left - SLACK || line.right > right + SLACK) report('sticks out of', line, box)
      }
      return line
    }

    /** Returns the part of the page that contains the line. Bars, buttons and popups may cover texts of other parts. */
    const partOf = ({ element }: Line) => element.closest('.van-popup, .page > *, .page-body > *')

    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT)
    while (walker.nextNode()) {
      const node = walker.currentNode as Text
      const element = node.parentElement!
      if (!/[\p{L}\p{N}]/u.test(node.data) || element instanceof SVGElement) continue
      if (element.closest('.unseen, .page[data-shown=false]')) continue
      if (!element.checkVisibility({ visibilityProperty: true, opacityProperty: true, contentVisibilityAuto: true }))
        continue
      lines.push(...linesOf(node).flatMap((line) => check(line) ?? []))
    }

    lines.forEach((line, at) => {
      for (const other of lines.slice(at + 1)) {
        if (other.element === line.element || partOf(other) !== partOf(line)) continue
        const wide = Math.min(line.right, other.right) - Math.max(line.left, other.left)
        const high = Math.min(line.bottom, other.bottom) - Math.max(line.top, other.top)
        if (wide > 2 && high > 2) report('runs into', line, other.element)
      }
    })
    return [...new Set(faults)]
  })
}
