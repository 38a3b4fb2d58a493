import { defineComponent, h, onMounted, onUpdated, ref, type VNode } from 'vue'
import vBoundary from '@/components/v-boundary/v-boundary.vue'
import { afterFrame } from '@/runtime'

/** Draws the parts of a slot one a frame. All at once they would hold up the first screen's picture, and the finger. */
export default defineComponent(
  (props: { parts: () => VNode[] }) => {
    const drawn = ref(0)
    let total = 0

    function drawNext() {
      const next = drawn.value + 1
      if (next <= total) afterFrame(() => (drawn.value = next))
    }
    onMounted(drawNext)
    onUpdated(drawNext)

    return () => {
      const parts = props.parts()
      total = parts.length
      return parts.slice(0, drawn.value).map((part) => h(vBoundary, () => part))
    }
  },
  { props: ['parts'] },
)
