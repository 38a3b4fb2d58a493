import { onBeforeMount, watch } from 'vue'

/**
 * Returns a function that runs an action when some content is visible: at once, or as soon as the content is shown, for
 * example under another tab. If several actions wait for this, only the first one runs. `shown` returns whether the
 * content is visible.
 */
export function whenVisible(shown: () => boolean) {
  let due: (() => unknown) | undefined

  onBeforeMount(() =>
    watch(shown, (isShown) => {
      if (!isShown) return
      const action = due
      due = undefined
      return action?.()
    }),
  )

  return (action: () => unknown) => (shown() ? action() : void (due ??= action))
}
