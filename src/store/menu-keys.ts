import { ref } from 'vue'
import { api, showFailure } from '@/api'
import type { MenuNodeRecord } from '@/api/records/site'

/** Returns the keys of a menu, parents before children. A node without a key ends its list. */
function expandMenuKey(nodes: MenuNodeRecord[] = []): string[] {
  const end = nodes.findIndex((node) => !node.key)
  return nodes.slice(0, end < 0 ? undefined : end).flatMap((node) => [node.key!, ...expandMenuKey(node.nodes ?? [])])
}

/** The keys of the user's admin menu. They decide which pages the user may open. */
export function menuKeys() {
  /** Undefined until they have been loaded. */
  const keys = ref<string[]>()
  let reading: Promise<unknown> | undefined

  /** Loads the keys. Never rejects, and keeps the old keys after a failure. */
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
    /** Loads the keys if they are missing. */
    find: () => (keys.value ? undefined : (reading ?? read())),
    forget: () => void (reading = keys.value = undefined),
  }
}
