import { onBeforeMount, watch } from 'vue'

/**
 * Returns a function that runs an action, such as loading a list, as soon as this list is visible. If the list is on a
 * tab that is not open, the action waits until the user opens this tab. If several actions are waiting, only the first
 * one runs, because all of them load the same list. `shown` returns whether the list is visible.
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
