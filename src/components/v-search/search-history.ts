/*
 * Keeps a reactive keyword list in step with the store. `words` is empty until `read` or `add` is
 * called, and is replaced rather than mutated, since `shallowReactive` doesn't track changes
 * inside the array.
 */
import { shallowReactive } from 'vue'
import { showModal } from '@/runtime'
import { getStore, removeStore, setStore } from '@/utils'

const KEY = 'searchHistory'
const DAYS = 30

function stored(): string[] {
  const words = getStore<string[]>(KEY)
  return Array.isArray(words) ? words : []
}

/** The keywords from all search bars of the app, newest first. */
export function searchHistory() {
  const history = shallowReactive({
    words: [] as string[],
    read() {
      history.words = stored()
    },
    add(word: string) {
      // Reading the store again keeps words added elsewhere. A set keeps the first occurrence, so
      // adding "b" to ["a", "b"] gives ["b", "a"].
      history.words = [...new Set([word, ...stored()])]
      setStore(KEY, history.words, DAYS)
    },
    async clear() {
      if (!(await showModal({ title: '提示', content: '确定要清除历史吗?' }))) return
      await removeStore(KEY)
      history.words = []
    },
  })
  return history
}
