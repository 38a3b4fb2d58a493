import { showModal, usePage } from '@/runtime'

/** Asks whether to discard unsent input. Returns true without a question if there is none. */
export const mayDiscard = (hasUnsentInput: () => unknown) =>
  !hasUnsentInput() || showModal({ title: '温馨提示', content: '填写的内容还没有提交，确定离开吗？' })

/** Asks the user before they leave the page with unsent input. */
export function confirmBeforeLeaving(hasUnsentInput: () => unknown) {
  Object.assign(usePage(), { hasUnsentInput, mayLeave: () => mayDiscard(hasUnsentInput) })
}
