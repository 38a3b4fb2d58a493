import { drawHome } from './home'
import type { Measurement } from './measurement'
import { scrollList } from './scrolling'

/** What `npm run measure` measures, a row each. */
export const measurements: Measurement[] = [
  { name: 'draw the home page', run: drawHome },
  { name: 'scroll through a list of 500 cards', run: scrollList },
import { openListing } from './opening'
import { scrollLoadedList, scrollWhilePaging } from './scrolling'

/** What `npm run measure` measures, a row each. */
export const measurements: Measurement[] = [
  { name: 'scroll through a list of 500 cards', run: scrollLoadedList },
  { name: 'scroll while the list grows to 500 cards', run: scrollWhilePaging },
  { name: 'open a listing from its list', run: openListing },
]
