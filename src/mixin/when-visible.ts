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
    // Keep the first load. A later one may be a refetch, which only updates rows that have already loaded.
    postponed ??= load
  }
}
