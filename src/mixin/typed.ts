import { nextTick, onScopeDispose, ref, watch, type Ref } from 'vue'
import { addressOf, currentPage, onHide, onShow, showModal, usePage } from '@/runtime'
import { useUsersStore } from '@/store'

/** What was typed on pages that gave way to the login, by page and place, with the user whose session had ended. */
const left = new Map<string, { typed: unknown; owner: unknown }>()

/**
 * Brings what is typed over a login, after which the page opens anew: gives what had been typed in this place of the
 * same page. `typed` answers what is there now; nothing, if it need not be kept.
 */
export function typedBeforeLogin<Value>(place: string, typed: () => Value | undefined): Value | undefined {
  const { route } = usePage()
  const users = useUsersStore()
  const key = `${addressOf(route.name, route.query)} ${place}`
  const owner = users.getUserinfoId

  onHide(async () => {
    const now = users.getLogin ? undefined : typed()
    if (now === undefined) return
    // By then the page that takes over is known.
    await nextTick()
    if (currentPage()?.route.name === 'mainLoginLogin') left.set(key, { typed: now, owner })
  })

  // A visitor who has turned back, or gone elsewhere, has not logged in. What a user has typed waits for them.
  const forget = () => left.get(key)?.owner || left.delete(key)
  onShow(forget)
  onScopeDispose(() => users.getLogin || forget())

  const before = left.get(key)
  if (!before || !users.getLogin || (before.owner && before.owner !== owner)) return undefined
  left.delete(key)
  return before.typed as Value
}

/** Whether what the user has filled in may go. Only they know, so while there is something they are asked. */
export const mayDiscard = (isUnsent: () => unknown) =>
  !isUnsent() || showModal({ title: '温馨提示', content: '填写的内容还没有提交，确定离开吗？' })

/** Asks the user who goes back while the page holds what they have not sent. */
export function askBeforeLeaving(isUnsent: () => unknown) {
  usePage().mayLeave = () => mayDiscard(isUnsent)
}

/** What users have typed outside forms, by user, page and place. */
const drafts = new Map<string, Ref<unknown>>()

/**
 * Holds what is typed in one place of a page, also over a login. It is there again when the user comes back to that
 * page, even if what was sent has been refused meanwhile.
 */
export function typedRef<Value>(place: string, initial: Value): Ref<Value> {
  const { route } = usePage()
  const users = useUsersStore()
  const address = `${addressOf(route.name, route.query)} ${place}`
  let writer = users.getUserinfoId
  const draft = (drafts.get(`${writer} ${address}`) ?? ref(initial)) as Ref<Value>

  const before = typedBeforeLogin(place, () => (draft.value === initial ? undefined : draft.value))
  if (before !== undefined) draft.value = before

  watch(
    () => users.getUserinfoId,
    (id) => (writer ||= id),
  )
  onHide(() => writer && drafts.set(`${writer} ${address}`, draft))
  return draft
}
