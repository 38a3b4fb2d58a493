import { computed, ref } from 'vue'
import { usePage } from '@/runtime'

const SHOWN_SECONDS = 60
const WAIT_SECONDS = SHOWN_SECONDS + 1

/** Counts down the time until the user may request another SMS code. */
export function useCountdown() {
  const page = usePage()
  const left = ref(0)

  /** Reads the clock instead of counting ticks, because timers stop while the user reads the SMS in another app. */
  function tick(end: number) {
    const rest = end - Date.now()
    left.value = Math.max(0, Math.ceil(rest / 1000))
    if (left.value) page.after(rest % 1000 || 1000, () => tick(end))
  }

  return {
    running: computed(() => left.value > 0),
    /** The number on the button. During the first second, this is 0, and the button shows no number yet. */
    count: computed(() => {
      const isFirstSecond = left.value > SHOWN_SECONDS
      return isFirstSecond ? 0 : left.value
    }),
    start: () => tick(Date.now() + WAIT_SECONDS * 1000),
  }
}
