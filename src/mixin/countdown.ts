import { computed, ref } from 'vue'
import { usePage } from '@/runtime'

const SECONDS = 60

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
    count: computed(() => (left.value > SECONDS ? 0 : left.value)),
    // One second more, because the visible countdown only starts after a second.
    start: () => tick(Date.now() + (SECONDS + 1) * 1000),
  }
}
