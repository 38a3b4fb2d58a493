import type { PersonRecord } from '@/api/records/person'
import { turnToImChart } from '@/utils'
import { telCallMixin } from './tel-call'

/** The account types whose answers and posts have a call button and a chat button. */
export const CONSULTANTS: ('agent' | 'adviser')[] = ['agent', 'adviser']

export const isConsultant = (user?: PersonRecord): user is PersonRecord =>
  CONSULTANTS.some((kind) => kind === user?.account_type_key)

/** Returns a function that creates the props of `v-contact-buttons` for the author of an answer or a post. */
export function useAuthorContact() {
  const { telCall } = telCallMixin()
  return (person: PersonRecord) => ({
    person,
    labelled: true,
    chatText: '微聊',
    callText: '电话',
    onChat: () => turnToImChart(person),
    onCall: () => telCall({ user_id: person.id, object_type: 'users', object_id: person.id }),
  })
}
