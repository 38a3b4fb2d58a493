/** Texts that show a missing value or an invalid date. */
export const JUNK = /\b(undefined|null|NaN)\b|\[object Object\]|Invalid Date/

/** Runs in the browser. Returns the texts and faults of the visible page, with the toasts and dialogs above it. */
export function inspect() {
  const WAITING = '.spinner, .van-loading, .skeleton, [aria-busy=true], [role=progressbar]:not([aria-valuenow])'
  const page = document.querySelector('.page[data-shown=true]')!
  /** Elements of the footer are sorted by their CSS `order`, which differs from the DOM order. */
  const placeOf = (element: Element) => Number(getComputedStyle(element.closest('.page-footer > *') ?? element).order)
  const inSight = [...document.body.querySelectorAll(':not(.page[data-shown=false] *)')]
    .filter((element) => element.checkVisibility({ visibilityProperty: true }))
    .toSorted((one, other) => placeOf(one) - placeOf(other))
  const nameOf = (element: Element) => [element.localName, ...element.classList].join('.')

  // Not `innerText`, because it is empty for cards that have not been rendered yet.
  const textsOf = (element: Element) => [
    [...element.childNodes].some((node) => node instanceof Text && node.data.trim()) ? element.textContent : '',
    element.matches('input, textarea') ? (element as HTMLInputElement).value : '',
    element instanceof HTMLIFrameElement ? element.src : '',
    ...['aria-label', 'placeholder', 'alt', 'title'].map((name) => element.getAttribute(name) ?? ''),
  ]

  const rightEdge = page.getBoundingClientRect().right + 1
  const stickingOut = (parent: Element): Element[] =>
    [...parent.children].flatMap((child) => {
      if (child.getBoundingClientRect().right > rightEdge) return [child]
      return getComputedStyle(child).overflowX === 'visible' ? stickingOut(child) : []
    })

  const floating = [...page.querySelectorAll(':is(.page-corner, .page-float) :is(a, button)')].map((button) =>
    button.getBoundingClientRect(),
  )
  /** Whether a floating button covers the control, and scrolling cannot move it away. */
  const isCovered = (control: Element) => {
    const { left, top, right, bottom } = control.getBoundingClientRect()
    if (!floating.some((box) => box.left < right && left < box.right && box.top < bottom && top < box.bottom))
      return false
    for (let box: Element | null = control; box; box = box.parentElement)
      if (box.scrollHeight > box.clientHeight + 1 && getComputedStyle(box).overflowY === 'auto') return false
    return true
  }

  return {
    covered: inSight
      .filter((element) => element.matches('.page-scroller :is(a, button, input, [role=link])') && isCovered(element))
      .map(nameOf),
    texts: inSight
      .flatMap(textsOf)
      .filter(Boolean)
      .map((text) => text.replace(/\s+/g, ' ').trim()),
    spinners: inSight.filter((element) => element.matches(WAITING)).map(nameOf),
    tooWide: [...page.querySelectorAll('.page-header, .page-scroller, .page-footer')]
      .filter((part) => part.scrollWidth > part.clientWidth + 1)
      .flatMap(stickingOut)
      .map((element) =>
        [element.parentElement!.parentElement!, element.parentElement!, element].map(nameOf).join(' > '),
      ),
    isBlank: !inSight.some(
      (element) =>
        !element.closest('.title-bar') &&
        page.contains(element) &&
        (element.matches('img, canvas, iframe, video, button, [role=button]') || textsOf(element).some(Boolean)),
    ),
    runnable: [...page.querySelectorAll('script, [onerror], [href^="javascript:"]')].map(nameOf),
  }
}

/** Returns the faults of a page that do not depend on the screen or browser. */
export const flawsOf = (
  { texts, tooWide, covered, runnable, isBlank }: ReturnType<typeof inspect>,
  mayBeBlank = false,
) => [
  ...texts.filter((text) => JUNK.test(text)).map((text) => `junk: ${text}`),
  ...tooWide.map((name) => `too wide: ${name}`),
  ...covered.map((name) => `covered by a floating button: ${name}`),
  ...runnable.map((name) => `runnable: ${name}`),
  ...(isBlank && !mayBeBlank ? ['a blank page'] : []),
]
