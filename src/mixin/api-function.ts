import { api, type DetailLoader, type Id, type ListLoader } from '@/api'
import type { Page } from '@/runtime'
import { upperCaseFirstWord } from '@/utils'

export type Remover = (id: Id) => Promise<unknown>

interface Kinds {
  list: ListLoader<unknown>
  detail: DetailLoader<unknown>
  delete: Remover
}

/** The API function named after a page's route: "get" or "del" + the route name. Throws if it is not of that kind. */
export function apiFunction<Kind extends keyof Kinds>(kind: Kind, { route }: Page) {
  const name = (kind === 'delete' ? 'del' : 'get') + upperCaseFirstWord(route.name)
  const found = (api as Record<string, object>)[name]
  const fits = found && (kind === 'delete' || ('kind' in found && found.kind === kind))
  if (!fits) throw new Error(`${route.path} has no ${kind} function ${name}: the page must name its own`)
  return found as Kinds[Kind]
}
