import { nextTick, onBeforeUnmount, ref } from 'vue'
import { api, type ApiError, failureText, type ResponseRecord, type Row, showFailure } from '@/api'
import { resumable } from '@/mixin'
import { showModal, showToast, usePage } from '@/runtime'
import { backPage, removeStore, requireLogin } from '@/utils'
import { confirmOverwrite } from '@/utils/edited-record'
import { postedValues } from './core/post'
import type { FormState } from './form-state'
import type { LoadedForm } from './load'

export type FormAnswer = ResponseRecord<Row>

interface Outcomes {
  send(answer: FormAnswer): void
  fail(reason: ApiError): void
  /** Called with the key of the first invalid field. */
  invalid(key: string): void
}

const LOG_IN_FIRST = { title: '温馨提示', content: '当前表单需要登录提交，是否立即登录?' }

const ask = (content: string, showCancel = true) => showModal({ title: '温馨提示', content, showCancel })

export function useSubmission(form: FormState, outcomes: Outcomes) {
  const page = usePage()
  const phase = ref<'idle' | 'checking' | 'posting'>('idle')
  let gone = false
  onBeforeUnmount(() => (gone = true))

  async function passesChecks(): Promise<boolean> {
    // Validate the other fields before the uploads have finished, so that a missing text is reported at once.
    const isUploading = form.isUploading()
    if (!(await form.settle({ awaitsUploads: false }))) return false
    // The field for an SMS code may have just appeared. Wait for this field, because it must be validated, too.
    await nextTick()
    const failed = await form.validate()
    if (failed) outcomes.invalid(failed)
    if (failed || gone) return false
    return !isUploading || ((await form.settle()) && passesChecks())
  }

  /** If somebody else has changed the record since the form opened, asks the user whether to overwrite the changes. */
  async function mayOverwrite(loaded: LoadedForm): Promise<boolean> {
    if (!loaded.readValues) return true
    const checked = JSON.stringify(form.context.curValue)
    try {
      const now = await resumable(page, loaded.readValues)
      const lost = now && form.conflictingFields(now)
      if (!(await confirmOverwrite(lost?.map(({ type, label = '' }) => (type === 'hidden' ? '' : label))))) return false
      loaded.values = now ?? loaded.values
      if (!(await form.settle())) return false
      const isTypedMeanwhile = JSON.stringify(form.context.curValue) !== checked
      return isTypedMeanwhile ? await passesChecks() : !gone
    } catch (reason) {
      void refused(reason as ApiError)
      return false
    }
  }

  async function submitConfirm({ url, file, exitHideFieldLabel: labels }: LoadedForm): Promise<boolean> {
    if (!url) {
      showToast('请设置提交链接参数！', { mask: true })
      return false
    }
    if (labels && !(await ask(`表单中${labels}字段一旦提交不可修改，是否确定提交表单？`))) return false
    return !file.confirm || ask(file.confirm)
  }

  /** Whether the server has stored the record, although it has refused to publish it, for example before a payment. */
  const isStored = ({ actionRequired }: ApiError) => !!actionRequired?.object_id

  async function refused(reason: ApiError) {
    if (failureText(reason).includes('验证码错误')) form.context.widgets.get('captcha')?.reloadCaptchaSrc?.()
    outcomes.fail(reason)
    if (reason.isReported) return
    if (!isStored(reason)) return showFailure(reason, reason.kind === 'unknown' ? '' : '提交失败，原因: ')
    await ask(`内容已保存，无需重复提交，但暂未生效：${reason.message}`, false)
    if (form.context.props.once) backPage(page)
  }

  async function submit({ url, file, storeKey }: LoadedForm) {
    phase.value = 'posting'
    form.state.posted = true
    const posting = api.sendForm(url, postedValues(form.context.curValue)).finally(() => (phase.value = 'idle'))
    const answer = await posting.catch((reason: ApiError) => {
      // Another submission would store a duplicate.
      if (isStored(reason)) form.markSent()
      else form.state.posted = false
      return refused(reason)
    })
    if (!answer) return
    form.markSent()
    if (storeKey) void removeStore(storeKey)
    const needsReview = answer.message?.includes('审核')
    const outcome = needsReview ? answer.message! : '提交成功'
    if (!url.includes('order/create')) showToast(outcome, { icon: 'success', mask: true })
    if (file.tips) await ask(file.tips, false)
    outcomes.send(answer)
  }

  async function sendForm() {
    const { loaded } = form.state
    if (!loaded || (form.state.posted && form.context.props.once)) return
    if (loaded.file.login && !(await requireLogin(LOG_IN_FIRST))) return
    if (phase.value !== 'idle') return showToast('表单正在提交中，请勿重复提交', { mask: true })
    phase.value = 'checking'
    form.forgetFailures()
    try {
      const isReady = (await passesChecks()) && (await mayOverwrite(loaded)) && (await submitConfirm(loaded))
      // If the user has tapped "back" during the checks, `settle` waits for their answer to "leave this page?".
      if (isReady && (await form.settle())) await submit(loaded)
    } finally {
      phase.value = 'idle'
    }
  }

  return { phase, sendForm }
}
