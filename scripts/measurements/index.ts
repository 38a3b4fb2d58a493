import { scrollFriends, sendInLongChat } from './chat'
import { scrollFeed } from './feed'
import { dragMap } from './map'
import type { Measurement } from './measurement'
import { openListing, openProject } from './opening'
import { scrollRooms } from './rooms'
import { scrollList } from './scrolling'
import { startCold } from './start'
import { returnToTabs } from './tabs'
import { openTour } from './tour'

/** The measurements of `npm run measure`. */
export const measurements: Measurement[] = [
  { name: 'start the app for the first time, at', run: startCold },
  { name: 'scroll through a list of 500 cards', run: scrollList },
  { name: 'scroll through a feed of 200 posts', run: scrollFeed },
  { name: 'drag a map of 300 markers', run: dragMap },
  { name: 'scroll through a table of 1,000 rooms', run: scrollRooms },
  { name: 'return to a tab', run: returnToTabs },
  { name: 'open a listing from its list', run: openListing },
  { name: 'open a project from its list', run: openProject },
  { name: 'send a message in a long chat', run: sendInLongChat },
  { name: 'scroll through 300 friends', run: scrollFriends },
  { name: 'open the pages of the tour', run: openTour },
]
