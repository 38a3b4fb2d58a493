import { ref } from 'vue'
import { api, showFailure } from '@/api'
import type { MenuNodeRecord } from '@/api/records/site'

/**
 * Returns the keys of all menu entries, with each entry before its children. An entry without a key ends its list: the
 * entries "a", (no key), "b" only give "a".
 */
function expandMenuKey(nodes: MenuNodeRecord[] = []): string[] {
  const end = nodes.findIndex((node) => !node.key)
  return nodes.slice(0, end < 0 ? undefined : end).flatMap((node) => [node.key!, ...expandMenuKey(node.nodes ?? [])])
}

/**
 * Loads and keeps the keys of the user's admin menu, for example "saleList". The keys decide which pages the user may
 * open.
 */
export function menuKeys() {
  /** The menu keys. Undefined until they have been loaded. */
  const keys = ref<string[]>()
  let reading: Promise<unknown> | undefined

  /** Loads the menu keys. Never rejects: if the request fails, the old keys are kept. */
  function read() {
    const own = api
      .getMenuGen()
      .then(({ data }) => {
        if (reading === own) keys.value = expandMenuKey(data?.nodes ?? [])
      })
      .catch(showFailure)
      .finally(() => reading === own && (reading = undefined))
    return (reading = own)
  }

  return {
    keys,
    read,
    /** Loads the menu keys if they have not been loaded yet. */
    find: () => (keys.value ? undefined : (reading ?? read())),
    forget: () => void (reading = keys.value = undefined),
  }
}
