import { sheetCard } from '../../answers/sheets'
import { get, list, type Endpoints } from '../../core'
import { sheets } from '../../office/contributions'

/** The public recommendation sheets. */
export const recommendationSheets: Endpoints = {
  'GET subject-page/list': list(sheets, { by: ['checked'], view: sheetCard }),
  'GET subject-page/get': get(sheets, { view: sheetCard }),
}
