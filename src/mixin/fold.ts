import { computed, nextTick, onScopeDispose, reactive, type CSSProperties } from 'vue'
import type { Id } from '@/api'
import { system } from '@/platform/system'
import { usePage } from '@/runtime'
import { px } from '@/utils'

/** The line height in design pixels, at the normal text size. */
const LINE = 22

/**
 * Folds texts of list rows that are taller than `showMoreHeight` design pixels. Each text needs
 * `:ref="htmlRef(row.id)"`.
 */
export function showMore(showMoreHeight = 88) {
  const blocks = new Map<Id, Element>()
  const long = reactive(new Set<Id>())
  const showBtnData = reactive(new Set<Id>())

  // The observer also measures texts that are hidden at first.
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
    htmlRef: (id: Id) => (element: unknown) => {
      if (!(element instanceof Element)) return void blocks.delete(id)
      // Vue calls this after each update. A new element may be that of a row that was rendered later than the others.
      if (blocks.get(id) !== element) observer.observe(element)
      blocks.set(id, element)
    },
    /** Measures the texts. Call it when the rows have changed. */
    async showMoreInit() {
      await nextTick()
      observer.disconnect()
      for (const block of blocks.values()) observer.observe(block)
    },
    /** Whether the row needs a toggle. */
    isShow: (id: Id) => long.has(id),
    /** Whether the row is unfolded. */
    isShowBtn: (id: Id) => showBtnData.has(id),
    showBtn: (id: Id) => void (showBtnData.delete(id) || showBtnData.add(id)),
  }
}

/**
 * Folds sections of a detail page that have a "more" button. `showView` has their selectors, `heightArray` their folded
 * heights in design pixels; 0 is unfolded.
 */
export function heightArrayMixin({ showView, heightArray = [180] }: { showView: string[]; heightArray?: number[] }) {
  const { scroller } = usePage()
  const state = reactive({
    heightArray: [...heightArray],
    /** For each section, whether it is taller than its folded height. Empty before the first measurement. */
    showMoreBtn: [] as boolean[],
    heightStyle: computed((): CSSProperties[] =>
      state.heightArray.map((height, index) =>
        height && state.showMoreBtn[index] !== false ? { maxHeight: px(height), overflow: 'hidden' } : {},
      ),
    ),
    setHeight({ index, setValue }: { index: number; setValue: number }): void {
      state.heightArray[index] = setValue
    },
    /** Measures the sections. Call it again when their content has loaded. */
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
  return state
}
