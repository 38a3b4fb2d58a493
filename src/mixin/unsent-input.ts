import { showModal, usePage } from '@/runtime'

/** Whether what the user has filled in may go. Only they know, so while there is something they are asked. */
export const mayDiscard = (hasUnsentInput: () => unknown) =>
  !hasUnsentInput() || showModal({ title: '温馨提示', content: '填写的内容还没有提交，确定离开吗？' })

/** Asks the user who goes back while the page holds what they have not sent. */
export function confirmBeforeLeaving(hasUnsentInput: () => unknown) {
  Object.assign(usePage(), { hasUnsentInput, mayLeave: () => mayDiscard(hasUnsentInput) })
}
