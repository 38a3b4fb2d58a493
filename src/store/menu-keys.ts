import { ref } from 'vue'
import { api, showFailure } from '@/api'
import type { MenuNodeRecord } from '@/api/records/site'

/** The keys of a menu, each before its children's. A node without a key ends its own list. */
function expandMenuKey(nodes: MenuNodeRecord[] = []): string[] {
  const end = nodes.findIndex((node) => !node.key)
  return nodes.slice(0, end < 0 ? undefined : end).flatMap((node) => [node.key!, ...expandMenuKey(node.nodes ?? [])])
}

/** What the user's menu lets them open. */
export function menuKeys() {
  /** Missing until they could be read. */
  const keys = ref<string[]>()
  let reading: Promise<unknown> | undefined

  /** Never fails; what was known stays. */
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
    /** Reads them if they are not known. */
    find: () => (keys.value ? undefined : (reading ?? read())),
    forget: () => void (reading = keys.value = undefined),
  }
}
