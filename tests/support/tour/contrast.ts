/*
 * Measures, inside the browser, how each text of the shown page stands out from what is painted
 * behind it. For each element with text of its own, the code walks up the ancestors and blends
 * their backgrounds under the text until nothing shines through, then compares the two resulting
 * brightnesses. Pictures are collected beforehand, because a text above one gets no ratio, only
 * the check of its size. Playwright sends the callback as source text, so its helpers must stay
 * inside it.
 */
import type { App } from '../app'

/**
 * Resolves to the texts of the visible page that are hard to read: with a contrast below 4.5 : 1 (3 : 1 if large), or
 * smaller than 11 pixels. Ignores texts on pictures and in disabled controls. The check of axe-core is not sufficient,
 * because it skips overlapped elements, which are half of these pages.
 */
export function faintTexts(app: App): Promise<string[]> {
  return app.page.evaluate(() => {
    type Color = { rgb: number[]; alpha: number }

    const COLOR = /(?:rgba?|color)\([^)]+\)/g
    // Channels of `color(srgb 1 0.5 0)` run from 0 to 1 and are scaled to 255; a missing alpha
    // means opaque.
    function parse(text: string): Color {
      const [red = 0, green = 0, blue = 0, alpha = 1] = (text.match(/[\d.]+(?:e-\d+)?/g) ?? []).map(Number)
      const scale = text.startsWith('color') ? 255 : 1
      return { rgb: [red, green, blue].map((channel) => channel * scale), alpha }
    }

    // Half transparent black over opaque white gives alpha 1 and channels of 127.5. If both are
    // transparent, `|| 1` prevents a division by zero.
    function over(top: Color, below: Color): Color {
      const alpha = top.alpha + below.alpha * (1 - top.alpha)
      const mix = (channel: number, at: number) =>
        (channel * top.alpha + below.rgb[at]! * below.alpha * (1 - top.alpha)) / (alpha || 1)
      return { rgb: top.rgb.map(mix), alpha }
    }

    // Relative luminance plus 0.05, so that a plain quotient is the contrast: 1.05 / 0.05 = 21 for
    // white and black.
    function brightness({ rgb }: Color) {
      const [red, green, blue] = rgb.map((channel) => {
        const part = channel / 255
        return part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4
      })
      return 0.2126 * red! + 0.7152 * green! + 0.0722 * blue! + 0.05
    }

    const page = document.querySelector('.page[data-shown=true]')!
    const all = [...page.querySelectorAll('*')]
    const isPicture = (element: Element) =>
      element.matches('img, video, canvas, iframe, svg:not(.svg-icon svg)') ||
      getComputedStyle(element).backgroundImage.includes('url(')
    const pictures = all.filter(isPicture).map((picture) => ({ picture, box: picture.getBoundingClientRect() }))

    /** Returns the lowest contrast of a text with its background, or undefined if that is a picture. */
    function contrast(element: Element, color: string): number | undefined {
      const { left, top, width, height } = element.getBoundingClientRect()
      const [x, y] = [left + width / 2, top + height / 2]
      const below = pictures.filter(({ box }) => box.left <= x && x <= box.right && box.top <= y && y <= box.bottom)
      // Each layer is one possible background, and carries the text colour as blended with it.
      let layers = [{ text: parse(color), ground: { rgb: [0, 0, 0], alpha: 0 } as Color }]
      for (let place: Element | null = element; place; place = place.parentElement) {
        const { backgroundColor, backgroundImage, backgroundSize, opacity } = getComputedStyle(place)
        // A picture elsewhere in an ancestor may lie between the text and that ancestor's
        // background. Pictures inside the element itself do not count.
        const coversPicture = place !== element && below.some(({ picture }) => place!.contains(picture))
        if (coversPicture || backgroundImage.includes('url(')) return
        const plain = parse(backgroundColor)
        const fills = /^auto(, auto)*$/.test(backgroundSize)
        // Each nearly opaque gradient stop becomes a background of its own, so two nested
        // gradients of two stops give four layers. A gradient with a set size may not fill the
        // box, so the plain colour is used.
        const stops = (backgroundImage.match(COLOR) ?? []).map(parse).filter(({ alpha }) => fills && alpha > 0.9)
        const grounds = stops.length ? stops : [plain]
        layers = layers.flatMap(({ text, ground }) =>
          grounds.map((each) => ({ text: over(text, each), ground: over(ground, each) })),
        )
        // Opacity fades an element together with its content, so it must follow the blending with
        // the element's own background.
        for (const layer of layers) {
          layer.text.alpha *= Number(opacity)
          layer.ground.alpha *= Number(opacity)
        }
        if (layers.every(({ ground }) => ground.alpha > 0.99)) break
      }
      return Math.min(
        ...layers.map(({ text, ground }) => {
          const [dark, light] = [brightness(text), brightness(ground)].toSorted((one, other) => one - other)
          return light! / dark!
        }),
      )
    }

    const hasText = (element: Element) =>
      [...element.childNodes].some((node) => node instanceof Text && /[\p{L}\p{N}]/u.test(node.data)) ||
      (element.matches('input, textarea') && !!(element as HTMLInputElement).placeholder)

    return all.flatMap((element) => {
      if (!hasText(element) || element.closest(':disabled, [aria-disabled=true], .svg-icon')) return []
      if (!element.checkVisibility({ visibilityProperty: true, opacityProperty: true })) return []
      const isDrawn = element instanceof SVGElement
      // An empty field shows its placeholder, which has its own colour and size.
      const style = getComputedStyle(element, element.matches(':placeholder-shown') ? '::placeholder' : undefined)
      const size = parseFloat(style.fontSize)
      const isLarge = size >= 24 || (size >= 18.6 && Number(style.fontWeight) >= 600)
      const ratio = isDrawn ? undefined : contrast(element, style.color)
      // The limits lie slightly below the nominal ones, so that rounding causes no faults: 4.496
      // would be printed as 4.50.
      const faults = [
        ...(size < 10.9 ? [`${size}px`] : []),
        ...(ratio && ratio < (isLarge ? 3 : 4.495) ? [`${ratio.toFixed(2)} : 1`] : []),
      ]
      if (!faults.length) return []
      const place = [element.parentElement?.parentElement, element.parentElement, element]
      const names = place.flatMap((each) => (each ? [[each.localName, ...each.classList].join('.')] : []))
      return [`${faults.join(', ')}: ${names.join(' > ')} "${element.textContent!.trim().slice(0, 20)}"`]
    })
  })
}
