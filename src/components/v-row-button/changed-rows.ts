import { reactive } from 'vue'
import type { Page } from '@/runtime'

/** The rows that a POST has changed. A refetch replaces them with new objects, which are not in this set. */
export const changedRows = reactive(new WeakSet<object>())

/** The click handler of the button that the user has tapped last on each page. The next POST concerns its row. */
export const lastTapped = new WeakMap<Page, unknown>()
