import { showModal, usePage } from '@/runtime'

/** Asks the user who goes back while the page holds what they have not sent. */
export function askBeforeLeaving(isUnsent: () => unknown) {
  usePage().mayLeave = () =>
    !isUnsent() || showModal({ title: '温馨提示', content: '填写的内容还没有提交，确定离开吗？' })
}
