/**
 * The tour: a smoke test of every page, with a file per area in `tour/`. Each page is opened twice: with a link that a
 * stranger has changed, and with a failing portal. So simple pages need no other test.
 */
import { readdirSync } from 'node:fs'
import { join, parse } from 'node:path'
import { pathToFileURL } from 'node:url'
import type { AccountName } from '../portal/city/users'
import type { RouteName } from '../src/runtime/route'
import type { OpenOptions } from './support/app'

export interface TourRow extends Pick<OpenOptions, 'given' | 'settings' | 'device'> {
  route: RouteName
  /** The page's URL, with existing demo records. "{origin}" is replaced by the demo portal's origin. */
  address: string
  as?: AccountName
  /** A text that is only shown with data. Values of inputs, labels for screen readers and URLs of frames count, too. */
  shows: string
  /** For pages that are useful without the portal, and so have no retry button: a text that they still show. */
  stillShows?: string
  /** For pages that are empty if their list is empty or the type of their record is unknown. */
  mayBeBlank?: boolean
  /** For pages that use all parameters of the URL, for example to search. They may show a stranger's text. */
  takesAll?: boolean
  /** For pages that need a record from the previous page: `address` is that page, and these taps open this one. */
  taps?: string[]
}

const folder = join(import.meta.dirname, 'tour')

// macOS may add a file ".DS_Store".
const files = readdirSync(folder).filter((name) => name.endsWith('.ts'))

/** The rows of each file. */
export const areas = await Promise.all(
  files.map(async (file): Promise<[area: string, rows: TourRow[]]> => [
    parse(file).name,
    (await import(pathToFileURL(join(folder, file)).href)).default,
  ]),
)

export const tour = areas.flatMap(([, rows]) => rows)
