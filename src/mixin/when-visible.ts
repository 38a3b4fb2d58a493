import { onBeforeMount, watch } from 'vue'

/** Postpones the load of a hidden list until `shown` returns true. Of several loads, only the first runs. */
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
