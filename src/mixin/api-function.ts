import { api, type ApiName } from '@/api'
import type { Page } from '@/runtime'
import { upperCaseFirstWord } from '@/utils'

/** The API function that a page names, else the one named after its route: "get" or "del" + the route name. */
export function apiFunction<Argument>(verb: 'get' | 'del', { route }: Page, name?: ApiName) {
  return api[name ?? ((verb + upperCaseFirstWord(route.name)) as ApiName)] as
    | ((argument: Argument) => Promise<unknown>)
    | undefined
}
