import { onScopeDispose, watch, type Ref } from 'vue'
import { router, showModal, showToast, usePage } from '@/runtime'
import { useUsersStore } from '@/store'
import { getStore, removeStore, setStore } from '@/store/stored'
import { useMarket } from '@/utils/market'
import type { FormValues } from './core/values'
import type { FormState } from './form-state'

interface StoredInput {
  values: FormValues
  /** Whether the listing may already be published, because the response to a submission has not arrived. */
  isPosted: boolean
  typedPriceKey?: string
}

/** Asks a question about stored input. The back key leaves the page, and the question comes again the next time. */
const ask = (content: string) => showModal({ title: '温馨提示', content, onBack: () => void router.back() })

/** Stores unsent input on the phone while the app is in the background, because the phone may end the app there. */
export function useStoredInput(
  { state, context }: FormState,
  unsentInput: () => FormValues | undefined,
  phase: Ref<string>,
) {
  const page = usePage()
  const { ownListPage } = useMarket()
  const { formName, defaultData } = context.props
  // A home that its owner has entrusted to the broker has a key of its own, so that no other listing gets its data.
  const key = `/unsent/${formName}/${defaultData?.entrust_id ?? ''}@${useUsersStore().getUserinfoId}`
  const forget = () => void removeStore(key)
  let isPosted = false
  /** The value of `isPosted` before the last submission. */
  let wasPosted = false

  function save() {
    const input = document.hidden && unsentInput()
    if (!input) return
    // `replaces` contains photos of the home's deed, which shows the owner's identity number.
    const values = { ...state.loaded?.values, ...input, replaces: undefined }
    setStore(key, { values, isPosted, typedPriceKey: context.typedPriceKey }, 1, '')
  }

  function follow() {
    // Until the form has loaded, the phone still stores the input to restore.
    if (state.loaded) (document.hidden ? save : forget)()
  }
  document.addEventListener('visibilitychange', follow)
  onScopeDispose(() => document.removeEventListener('visibilitychange', follow))
  watch(() => state.loaded, follow)
  // Uploads continue in the background.
  watch(context.curValue, save)
  watch(
    phase,
    (now) => {
      if (now !== 'posting') return
      wasPosted = isPosted
      isPosted = true
      // The submission may have waited for these uploads.
      save()
    },
    { flush: 'sync' },
  )

  /** If the phone has ended the app, asks the user whether to continue. Resolves to the input to restore, if any. */
  async function restore(): Promise<FormValues | undefined> {
    if (!getStore(key)) return
    await page.whenShown()
    // Read the input only now, because the user may have continued with it on a page above.
    const stored = getStore<StoredInput>(key)
    if (!stored) return
    const looks = stored.isPosted && (await ask('上次提交没有收到回复，房源可能已经发布，是否现在查看？'))
    if (looks) await router.push({ name: ownListPage })
    const continues = page.state.shown && (await ask('上次填写的内容还没有提交，是否继续填写？'))
    // Ask again when the user returns from another page, because the dialog has closed without an answer.
    if (!page.state.shown) return restore()
    if (!continues) return forget()
    isPosted = stored.isPosted
    context.typedPriceKey = stored.typedPriceKey
    showToast('请检查图片是否齐全')
    return stored.values
  }

  return {
    restored: restore(),
    /** Call this when the response to a submission has arrived, because the app may be in the background. */
    update() {
      // After a refusal, an earlier submission without a response may still have been successful.
      isPosted = wasPosted
      if (unsentInput()) save()
      else forget()
    },
  }
}
