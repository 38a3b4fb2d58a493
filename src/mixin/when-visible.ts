import { onBeforeMount, watch } from 'vue'

/**
 * Postpones the load of a hidden list until `shown` returns true. Ignores further loads until then, because the
 * postponed one will fetch fresh data anyway.
 */
export function whenVisible(shown: () => boolean) {
  let postponed: (() => unknown) | undefined

  onBeforeMount(() =>
    watch(shown, (isShown) => {
      if (!isShown) return
      const load = postponed
      postponed = undefined
      return load?.()
    }),
  )

  return (load: () => unknown) => (shown() ? load() : void (postponed ??= load))
}
