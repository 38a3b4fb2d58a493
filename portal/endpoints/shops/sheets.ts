import { sheetCard } from '../../answers/sheets'
import { get, list, type Endpoints } from '../../core'
import { sheets } from '../../office/contributions'

/** Recommendation sheets, as their readers see them. */
export const recommendationSheets: Endpoints = {
  'GET subject-page/list': list(sheets, { by: ['checked'], view: sheetCard }),
  'GET subject-page/get': get(sheets, { view: sheetCard }),
}
