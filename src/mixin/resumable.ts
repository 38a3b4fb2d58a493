import { ApiError } from '@/api'
import type { Page } from '@/runtime'

/**
 * Calls `load`, which requests data for `page`. If navigation aborts the request, calls `load` again when the user
 * returns to the page, unless `isLatest` returns false then, because a newer call already loads the same data.
 */
export async function resumable<Result>(
  page: Page,
  load: () => Promise<Result>,
  isLatest = () => true,
): Promise<Result> {
  try {
    return await load()
  } catch (reason) {
    if (!(reason instanceof ApiError) || reason.kind !== 'left') throw reason
    await page.whenShown()
    if (!isLatest()) throw reason
    return resumable(page, load, isLatest)
  }
}
