import { showModal, usePage } from '@/runtime'
import { readComposedWord } from '@/utils/read-composed-word'

/** Asks the user whether to discard their unsent input. If there is none, returns true without asking. */
export function mayDiscard(hasUnsentInput: () => unknown) {
  readComposedWord()
  return !hasUnsentInput() || showModal({ title: '温馨提示', content: '填写的内容还没有提交，确定离开吗？' })
}

/** Makes the current page ask the user for confirmation before they leave it with unsent input. */
export function confirmBeforeLeaving(hasUnsentInput: () => unknown) {
  Object.assign(usePage(), { hasUnsentInput, mayLeave: () => mayDiscard(hasUnsentInput) })
}
