import { onBeforeMount, watch } from 'vue'

/**
 * Postpones the loads of a hidden list, for example under a tab, until `shown` returns true. Of several postponed loads
 * only the first runs, because the list needs only one.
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
