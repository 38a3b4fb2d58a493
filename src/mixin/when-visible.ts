import { onBeforeMount, watch } from 'vue'

/**
 * Returns a function that loads a list: at once if the list is visible, or else when it becomes visible. Several calls
 * for a hidden list cause only one load.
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

  return (load: () => unknown) => {
    if (shown()) return load()
    // Do not replace the initial load by a later refetch, because a refetch skips lists that have not loaded yet.
    postponed ??= load
  }
}
