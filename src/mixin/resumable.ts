import { ApiError } from '@/api'
import type { Page } from '@/runtime'

/** Runs a load for a page. When navigation gives it up, it runs again once the user is back. */
export async function resumable<Result>(page: Page, load: () => Promise<Result>): Promise<Result> {
  try {
    return await load()
  } catch (reason) {
    if (!(reason instanceof ApiError) || reason.kind !== 'left') throw reason
    await page.whenShown()
    return resumable(page, load)
  }
}
