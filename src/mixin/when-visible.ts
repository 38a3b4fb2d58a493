import { onBeforeMount, watch } from 'vue'

/**
 * Returns a function that loads a list: at once if the list is visible, or else as soon as `shown` returns true. If
 * several loads wait for a hidden list, only the first one runs, because its data will be current anyway.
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
