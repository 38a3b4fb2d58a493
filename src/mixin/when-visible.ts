import { onBeforeMount, watch } from 'vue'

/**
 * For a part of a page that is not always in sight, as under a tab. Gives a function that does a thing at once while
 * the part is shown, and else when it next is. Of several things put off, the first is done.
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
