import { reactive, toValue, type MaybeRefOrGetter } from 'vue'
import { onPageScroll, usePage } from '@/runtime'

export interface SectionTab {
  title: string
  /** The id of the DOM element at the start of the section. A tap on the tab scrolls to this element. */
  key: string
}

/** The section tabs appear when the user has scrolled down this far, in pixels. */
const SHOWN_FROM = 270
const TABS_HEIGHT = 44
/** A tab is selected this many pixels before its section reaches the top. */
const LEAD = 50

/**
 * Returns the index of the tab to select at a scroll position. `positions` contains the position of each section, or
 * NaN for a missing one.
 */
export function tabAt(scrollTop: number, positions: number[]): number {
  const reached = positions.findLastIndex((position) => scrollTop > position)
  const isAboveFirstSection = reached < 0
  return isAboveFirstSection || scrollTop <= SHOWN_FROM ? 0 : reached
}

/** Creates tabs for the sections of a long page. The tabs appear when the user scrolls down. */
export function stickyTo(navList: MaybeRefOrGetter<readonly SectionTab[]>) {
  const host = usePage()

  /**
   * Returns the current position of a section. Do not store this position, because texts and pictures above the section
   * can change their height.
   */
  function topOf({ key }: SectionTab): number {
    const scroller = host.scroller.value
    const anchor = scroller?.querySelector(`#${CSS.escape(key)}`)
    return scroller && anchor
      ? host.scrollTop + anchor.getBoundingClientRect().top - scroller.getBoundingClientRect().top
      : NaN
  }

  const state = reactive({
    showFixNav: false,
    /** The index of the selected tab. */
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
