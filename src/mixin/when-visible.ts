import { onBeforeMount, watch } from 'vue'

/**
 * For content that is not always visible, such as a tab. Returns a function that runs an action now, or when the
 * content is next shown. If several actions are deferred, only the first runs.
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
