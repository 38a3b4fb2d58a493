/**
 * The tour: a row for every page, in a file an area under `tour/`. Each row is walked twice, by a stranger's link to a
 * sound portal and by its own to a failing one (`support/tour/walks.ts`), so a plain page needs no test of its own.
 */
import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import type { AccountName } from '../portal/city/users'
import type { RouteName } from '../src/runtime/route'
import type { OpenOptions } from './support/app'

export interface TourRow extends Pick<OpenOptions, 'given' | 'settings' | 'device'> {
  route: RouteName
  /** With real demo data. "{origin}" stands for the demo portal's own address. */
  address: string
  as?: AccountName
  /** A text that only the filled page shows. A field's value, a label for screen readers and a frame's address count. */
  shows: string
  /** For a page that is of use even when the portal fails, and so offers no retry: a text that it shows then. */
  stillShows?: string
  /** For a page that is meant to show nothing at all when its list is empty or its record of no known kind. */
  mayBeBlank?: boolean
  /** For a page that searches by all that its address says, or passes it on: a stranger's words are then in order. */
  takesAll?: boolean
  /** For a page whose record its opener stores: `address` is then the opener's, and these taps lead on from it. */
  taps?: string[]
}

export const rowsIn = async (file: string): Promise<TourRow[]> => (await import(pathToFileURL(file).href)).default

const folder = join(import.meta.dirname, 'tour')

export const tour = (await Promise.all(readdirSync(folder).map((name) => rowsIn(join(folder, name))))).flat()
