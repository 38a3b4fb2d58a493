import { reactive, toValue, type MaybeRefOrGetter } from 'vue'
import { onPageScroll, usePage } from '@/runtime'

export interface SectionTab {
  title: string
  /** The id of the section's anchor element. */
  key: string
}

/** The scroll position from which the section tabs show. */
const SHOWN_FROM = 270
const TABS_HEIGHT = 44
/** A section is the current one a little before it reaches the tabs. */
const LEAD = 50

/** The tab for a scroll position, given where each tab's section begins (NaN without one). Above them all it is the last. */
export function tabAt(scrollTop: number, positions: number[]): number {
  if (scrollTop <= SHOWN_FROM) return 0
  const reached = positions.findLastIndex((position) => scrollTop > position)
  return reached < 0 ? positions.length - 1 : reached
}

/** The section tabs of a long page: they show once it has scrolled, follow the scrolling and jump to a section. */
export function stickyTo(navList: MaybeRefOrGetter<readonly SectionTab[]>) {
  const host = usePage()

  /** Measured when needed, so that folding a section or a late picture never leaves a stale position. */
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
