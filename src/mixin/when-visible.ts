import { onBeforeMount, watch } from 'vue'

/**
 * Returns a function that runs an action at once if some content is visible. If the content is hidden, for example
 * under another tab, the action runs when the content is shown. If several actions wait for this, only the first one
 * runs.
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
