import { onBeforeMount, watch } from 'vue'

/**
 * Delays the requests of a list while the list is hidden, for example under a tab that is not open. `shown` returns
 * whether the list is visible.
 *
 * Returns a function to which the list passes every action that loads its rows. The action runs at once if the list is
 * visible, otherwise when the list becomes visible. If several actions are waiting, only the first one runs, so that
 * the list does not load its rows several times.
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
