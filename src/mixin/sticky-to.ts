import { reactive, toValue, type MaybeRefOrGetter } from 'vue'
import { onPageScroll, usePage } from '@/runtime'

export interface SectionTab {
  title: string
  /** The id of the section's anchor element. */
  key: string
}

/** The scroll position from which the section tabs are visible. */
const SHOWN_FROM = 270
const TABS_HEIGHT = 44
/** How far below the tabs a section becomes the current one, in pixels. */
const LEAD = 50

/**
 * Returns the tab of a scroll position. `positions` has the start of each section, or NaN. Above all sections it is the
 * last tab.
 */
export function tabAt(scrollTop: number, positions: number[]): number {
  if (scrollTop <= SHOWN_FROM) return 0
  const reached = positions.findLastIndex((position) => scrollTop > position)
  return reached < 0 ? positions.length - 1 : reached
}

/** The section tabs of a long page. They appear after some scrolling, follow the position, and jump to a section. */
export function stickyTo(navList: MaybeRefOrGetter<readonly SectionTab[]>) {
  const host = usePage()

  /** Measures a section's position each time, because folding and late pictures change it. */
  function topOf({ key }: SectionTab): number {
    const scroller = host.scroller.value
    const anchor = scroller?.querySelector(`#${CSS.escape(key)}`)
    return scroller && anchor
      ? host.scrollTop + anchor.getBoundingClientRect().top - scroller.getBoundingClientRect().top
      : NaN
  }

  const state = reactive({
    showFixNav: false,
    /** The index of the current tab. */
    currenttemp: 0,
    scrollTo(index: number) {
      const tab = toValue(navList)[index]
      const top = tab ? topOf(tab) : NaN
      if (!Number.isNaN(top)) host.scrollTo(top - TABS_HEIGHT)
    },
  })

  let cancelCheck: (() => void) | undefined
  onPageScroll((scrollTop) => {
    cancelCheck?.()
    cancelCheck = host.after(30, () => {
      state.showFixNav = scrollTop >= SHOWN_FROM
      state.currenttemp = tabAt(
        scrollTop,
        toValue(navList).map((tab) => topOf(tab) - LEAD),
      )
    })
  })

  return state
}
