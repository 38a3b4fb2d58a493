import { onBeforeMount, watch } from 'vue'

/**
 * Returns a function that runs an action at once if a part of the page is visible. If this part is hidden, for example
 * under another tab, the action runs as soon as the user opens the tab. If several actions are waiting then, only the
 * first one runs, because all of them load the same list. `shown` returns whether the part is visible.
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
