import { computed, nextTick, onScopeDispose, reactive, type CSSProperties } from 'vue'
import type { Id } from '@/api'
import { system } from '@/platform/system'
import { usePage } from '@/runtime'
import { px } from '@/utils'

/** The height of a line of text at the normal text size. All heights are in design pixels: 1/375 of the app's width. */
const LINE = 22

/** Folds the texts of a list that are taller than `showMoreHeight`. */
export function showMore(showMoreHeight = 88) {
  const blocks = new Map<Id, Element>()
  const long = reactive(new Set<Id>())
  /** The rows that the user has unfolded. Their button says "收起" (fold). */
  const showBtnData = reactive(new Set<Id>())

  // A text has no height while its list is hidden. The observer measures the text when it becomes visible.
  const observer = new ResizeObserver((entries) => {
    const visible = new Set(entries.filter(({ contentRect }) => contentRect.width).map(({ target }) => target))
    for (const [id, block] of blocks) {
      if (!visible.has(block)) continue
      const fold = (showMoreHeight / LINE) * parseFloat(getComputedStyle(block).lineHeight)
      long[block.scrollHeight > Math.ceil(fold) ? 'add' : 'delete'](id)
    }
  })
  onScopeDispose(() => observer.disconnect())

  return {
    /** Registers a row's text, so that it is measured. Use it in the template: `:ref="fold.htmlRef(row.id)"`. */
    htmlRef: (id: Id) => (element: unknown) => {
      if (!(element instanceof Element)) return void blocks.delete(id)
      // Vue calls this function after each update, also for elements that are already observed.
      if (blocks.get(id) !== element) observer.observe(element)
      blocks.set(id, element)
    },
    /** Measures all texts. Call this method after the rows have changed. */
    async showMoreInit() {
      await nextTick()
      observer.disconnect()
      for (const block of blocks.values()) observer.observe(block)
    },
    /** Returns whether the row needs a button to unfold its text. */
    isShow: (id: Id) => long.has(id),
    /** Returns whether the text is unfolded. The name is misleading. */
    isShowBtn: (id: Id) => showBtnData.has(id),
    showBtn: (id: Id) => void (showBtnData.delete(id) || showBtnData.add(id)),
  }
}

/**
 * Folds the long sections of a page. `showView` contains the CSS selectors of the sections, and `heightArray` their
 * folded heights.
 */
export function heightArrayMixin({ showView, heightArray = [180] }: { showView: string[]; heightArray?: number[] }) {
  const { scroller } = usePage()
  const state = reactive({
    /** The folded height of each section, or 0 while the user has unfolded the section. */
    heightArray: [...heightArray],
    /** For each section, whether it needs a "more" button. Empty until the sections have been measured. */
    showMoreBtn: [] as boolean[],
    heightStyle: computed((): CSSProperties[] =>
      state.heightArray.map((height, index) =>
        height && state.showMoreBtn[index] !== false ? { maxHeight: px(height), overflow: 'hidden' } : {},
      ),
    ),
    setHeight({ index, setValue }: { index: number; setValue: number }): void {
      state.heightArray[index] = setValue
    },
    /** Measures all sections. Call this method again when the content of a section has loaded. */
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
