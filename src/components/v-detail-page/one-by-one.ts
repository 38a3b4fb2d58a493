import { defineComponent, h, onMounted, onUpdated, ref, type VNode } from 'vue'
import vBoundary from '@/components/v-boundary/v-boundary.vue'
import { afterFrame } from '@/runtime'

/** Renders the parts of a slot one per frame. All at once would delay the first picture of the page and block input. */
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
