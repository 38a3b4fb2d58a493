import { ref } from 'vue'
import { api, showFailure } from '@/api'
import type { MenuNodeRecord } from '@/api/records/site'

/** Returns the keys of all menu entries, also in submenus. An entry without a key marks the end of its menu. */
function expandMenuKey(nodes: MenuNodeRecord[] = []): string[] {
  const end = nodes.findIndex((node) => !node.key)
  return nodes.slice(0, end < 0 ? undefined : end).flatMap((node) => [node.key!, ...expandMenuKey(node.nodes ?? [])])
}

/** The keys of the entries in the user's admin menu, such as "saleList". They decide which pages the user may open. */
export function menuKeys() {
  const keys = ref<string[]>()
  let reading: Promise<unknown> | undefined

  /** Loads the admin menu. Never rejects: if the request fails, the old keys are kept. */
  function read() {
    const own: Promise<unknown> = api
      .getMenuGen()
      .then(({ data }) => {
        if (reading === own) keys.value = expandMenuKey(data?.nodes ?? [])
      })
      .catch((reason) => reading === own && showFailure(reason))
      .finally(() => reading === own && (reading = undefined))
    return (reading = own)
  }

  return {
    /** Undefined until the user's admin menu has been loaded. */
    keys,
    read,
    /** Loads the admin menu, unless it is already loaded or loading. */
    find: () => (keys.value ? undefined : (reading ?? read())),
    forget: () => void (reading = keys.value = undefined),
  }
}
