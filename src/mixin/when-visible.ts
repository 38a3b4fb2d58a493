import { onBeforeMount, watch } from 'vue'

/**
 * Returns a function that calls `load` as soon as the list is visible. If it is called several times for a hidden list,
 * the list still loads only once.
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
