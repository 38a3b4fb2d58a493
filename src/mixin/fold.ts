import { computed, nextTick, onMounted, onScopeDispose, reactive, type CSSProperties } from 'vue'
import type { Id } from '@/api'
import { system } from '@/platform/system'
import { usePage } from '@/runtime'
import { px } from '@/utils'

/** How high a line of a row's text is, in design pixels; with enlarged texts it is higher. */
const LINE = 22

/**
 * Folds the texts of a list's rows that are taller than `showMoreHeight` design pixels. Give each row's text block
 * `:ref="htmlRef(row.id)"`.
 */
export function showMore(showMoreHeight = 88) {
  const blocks = new Map<Id, Element>()
  const long = reactive(new Set<Id>())
  const showBtnData = reactive(new Set<Id>())

  // An observer also measures a block that was hidden when its row came, as soon as it shows.
  const observer = new ResizeObserver((entries) => {
    const shown = new Set(entries.filter(({ contentRect }) => contentRect.width).map(({ target }) => target))
    for (const [id, block] of blocks) {
      if (!shown.has(block)) continue
      const fold = (showMoreHeight / LINE) * parseFloat(getComputedStyle(block).lineHeight)
      long[block.scrollHeight > Math.ceil(fold) ? 'add' : 'delete'](id)
    }
  })
  onScopeDispose(() => observer.disconnect())

  return {
    htmlRef: (id: Id) => (element: unknown) =>
      void (element instanceof Element ? blocks.set(id, element) : blocks.delete(id)),
    /** Finds the long rows; call it whenever the rows change. */
    async showMoreInit() {
      await nextTick()
      observer.disconnect()
      for (const block of blocks.values()) observer.observe(block)
    },
    /** The row is long enough for a toggle. */
    isShow: (id: Id) => long.has(id),
    /** The row is unfolded. */
    isShowBtn: (id: Id) => showBtnData.has(id),
    showBtn: (id: Id) => void (showBtnData.delete(id) || showBtnData.add(id)),
  }
}

/**
 * Folds the sections of a detail page, each with a "more" button: `showView` holds their selectors, `heightArray`
 * their fold heights in design pixels, 0 for unfolded.
 */
export function heightArrayMixin({ showView, heightArray = [180] }: { showView: string[]; heightArray?: number[] }) {
  const { scroller } = usePage()
  const state = reactive({
    heightArray: [...heightArray],
    /** Per section, whether it is taller than its fold; empty before the first measurement. */
    showMoreBtn: [] as boolean[],
    heightStyle: computed((): CSSProperties[] =>
      state.heightArray.map((height, index) =>
        height && state.showMoreBtn[index] !== false ? { maxHeight: px(height), overflow: 'hidden' } : {},
      ),
    ),
    setHeight({ index, setValue }: { index: number; setValue: number }): void {
      state.heightArray[index] = setValue
    },
    /** Measures the sections; call it again when their content has come. */
    async setShowMoreBtn(): Promise<void> {
      await nextTick()
      const scale = (scroller.value?.clientWidth ?? system.info.windowWidth) / 375
      state.showMoreBtn = showView.map((selector, index) => {
        const fold = (state.heightArray[index] ?? 0) * scale
        const height = scroller.value?.querySelector(selector)?.scrollHeight ?? 0
        return state.showMoreBtn[index] || (fold > 0 && height > Math.ceil(fold))
      })
    },
  })
  onMounted(state.setShowMoreBtn)
  return state
}
