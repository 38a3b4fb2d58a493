/*
 * Builds the answer for a sheet: its user id becomes a person, and its object ids become listing
 * cards, without those its market cannot find.
 */
import { markets } from '../city/listings'
import type { Context } from '../core'
import type { Sheet } from '../office/contributions'
import { listingCard } from './listings'
import { personOf } from './people'

export const sheetCard = (sheet: Sheet, context: Context) => ({
  ...sheet,
  user: personOf(context, sheet.user_id),
  object: sheet.object_id
    .flatMap((id) => markets[sheet.object_type].find(context, id) ?? [])
    .map((listing) => listingCard(sheet.object_type, listing, context)),
})
