/**
 * The tour: a row for every page, in a file an area under `tour/`. Each row is walked twice, by a stranger's link to a
 * sound portal and by its own to a failing one (`walks.test.ts`), so a plain page needs no test of its own.
 */
import { readdirSync } from 'node:fs'
import { join, parse } from 'node:path'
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

const folder = join(import.meta.dirname, 'tour')

/** The rows of each file. */
export const areas = await Promise.all(
  readdirSync(folder).map(async (file): Promise<[area: string, rows: TourRow[]]> => [
    parse(file).name,
    (await import(pathToFileURL(join(folder, file)).href)).default,
  ]),
)

export const tour = areas.flatMap(([, rows]) => rows)
