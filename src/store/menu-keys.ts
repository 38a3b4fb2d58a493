import { ref } from 'vue'
import { api, showFailure } from '@/api'
import type { MenuNodeRecord } from '@/api/records/site'

/**
 * Returns the keys of all menu entries, including those of submenus. An entry without a key ends its menu: this entry
 * and all later entries of the same menu are ignored.
 */
function expandMenuKey(nodes: MenuNodeRecord[] = []): string[] {
  const end = nodes.findIndex((node) => !node.key)
  return nodes.slice(0, end < 0 ? undefined : end).flatMap((node) => [node.key!, ...expandMenuKey(node.nodes ?? [])])
}

/**
 * Loads and keeps the keys of the entries in the user's admin menu, for example "saleList". The keys decide which pages
 * the user may open.
 */
export function menuKeys() {
  /** The keys of the entries in the user's admin menu. Undefined until the menu has been loaded. */
  const keys = ref<string[]>()
  let reading: Promise<unknown> | undefined

  /**
   * Loads the user's admin menu and stores the keys of its entries. Never rejects: if the request fails, the old keys
   * are kept.
   */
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
    /**
     * Loads the user's admin menu from the server. The entries of this menu determine which pages the user may open.
     * Sends no request if the menu is already loaded or loading.
     */
    find: () => (keys.value ? undefined : (reading ?? read())),
    forget: () => void (reading = keys.value = undefined),
  }
}
