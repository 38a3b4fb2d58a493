import { computed, nextTick, onScopeDispose, reactive, type CSSProperties } from 'vue'
import type { Id } from '@/api'
import { system } from '@/platform/system'
import { usePage } from '@/runtime'
import { px } from '@/utils'

/** The height of a line of text at the normal text size, in design pixels. The screen is 375 design pixels wide. */
const LINE = 22

/**
 * Finds out which rows of a list have a text that is taller than `showMoreHeight` design pixels (1/375 of the app's
 * width). The page then folds these texts. Each text element needs `:ref="htmlRef(row.id)"`.
 */
export function showMore(showMoreHeight = 88) {
  const blocks = new Map<Id, Element>()
  const long = reactive(new Set<Id>())
  const showBtnData = reactive(new Set<Id>())

  // Use an observer, because a text that is hidden at first can only be measured when it is shown.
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
      // Vue calls this function after each update of the page. Observe only new elements, whose rows were rendered
      // later than the others.
      if (blocks.get(id) !== element) observer.observe(element)
      blocks.set(id, element)
    },
    /**
     * Finds out which rows have a text that is too long to be shown in full. Call this method after the rows have
     * changed.
     */
    async showMoreInit() {
      await nextTick()
      observer.disconnect()
      for (const block of blocks.values()) observer.observe(block)
    },
    /** Returns whether the row's text is so long that the row needs a button to unfold it. */
    isShow: (id: Id) => long.has(id),
    /** Returns whether the user has unfolded the row's text, so that the button now folds it. */
    isShowBtn: (id: Id) => showBtnData.has(id),
    showBtn: (id: Id) => void (showBtnData.delete(id) || showBtnData.add(id)),
  }
}

/**
 * Folds the long sections of a detail page. `showView` contains a CSS selector for each section, and `heightArray` the
 * height of each folded section, in design pixels (1/375 of the app's width). A section with the height 0 is not
 * folded. The page has to add a "more" button below each section.
 */
export function heightArrayMixin({ showView, heightArray = [180] }: { showView: string[]; heightArray?: number[] }) {
  const { scroller } = usePage()
  const state = reactive({
    heightArray: [...heightArray],
    /**
     * For each section, whether its content is taller than the folded height, so that it needs a "more" button. Empty
     * until the sections have been measured.
     */
    showMoreBtn: [] as boolean[],
    heightStyle: computed((): CSSProperties[] =>
      state.heightArray.map((height, index) =>
        height && state.showMoreBtn[index] !== false ? { maxHeight: px(height), overflow: 'hidden' } : {},
      ),
    ),
    setHeight({ index, setValue }: { index: number; setValue: number }): void {
      state.heightArray[index] = setValue
    },
    /**
     * Finds out which sections are so long that they need a "more" button. Call this method again when the content of a
     * section has loaded.
     */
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
