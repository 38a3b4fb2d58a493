import { ApiError } from '@/api'
import type { Page } from '@/runtime'

/**
 * Calls `load`, which requests data for `page`. If navigation aborts the request, calls `load` again when the user
 * returns to the page.
 */
export async function resumable<Result>(page: Page, load: () => Promise<Result>): Promise<Result> {
  try {
    return await load()
  } catch (reason) {
    if (!(reason instanceof ApiError) || reason.kind !== 'left') throw reason
    await page.whenShown()
    return resumable(page, load)
  }
}
