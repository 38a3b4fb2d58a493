/** What tells that a value was missing or no date. */
export const JUNK = /\b(undefined|null|NaN)\b|\[object Object\]|Invalid Date/

/** What the tour sees of the shown page and of the toasts and dialogs above it. It runs in the browser. */
export function inspect() {
  const WAITING = '.spinner, .van-loading, .skeleton, [aria-busy=true], [role=progressbar]:not([aria-valuenow])'
  const page = document.querySelector('.page[data-shown=true]')!
  /** What stands first in the page's foot may have come last. */
  const placeOf = (element: Element) => Number(getComputedStyle(element.closest('.page-footer > *') ?? element).order)
  const inSight = [...document.body.querySelectorAll(':not(.page[data-shown=false] *)')]
    .filter((element) => element.checkVisibility({ visibilityProperty: true }))
    .toSorted((one, other) => placeOf(one) - placeOf(other))
  const nameOf = (element: Element) => [element.localName, ...element.classList].join('.')

  // Not `innerText`, which a card has only once it has been drawn.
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
  /** Under a floating button, from where it cannot be scrolled. */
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

/** What is wrong with the page on any screen and in any browser. */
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
