/*
 * Turns taps on buttons inside a rich text into a phone call or a form. `tapButton` parses the
 * button's `data-value`; the button's `id` then decides the path. A "phone" button loads the
 * record and hands its number to `telCall`, while a "form" button puts a form description into the
 * returned `popup`.
 */
import { shallowRef } from 'vue'
import { api, isGone, type Params } from '@/api'
import type { FormName } from '@/forms'
import { telCallMixin } from '@/mixin'
import { hideLoading, showLoading, showToast } from '@/runtime'
import { useUsersStore } from '@/store'
import { is400, withExtension } from '@/utils'
import type { HtmlElement } from '@/utils/html'

/** The content of a button's `data-value`, as the site's editor writes it. */
type ContentButtonRecord = Partial<Record<'object_type' | 'object_id', string>>

export interface ContentForm {
  formName: FormName
  title: string
  defaultData: Params
}

/**
 * These keys also define which types `isHome` accepts, so a type added here needs an entry in
 * `bookingForms` too.
 */
const loaders = {
  houses: api.getHousesDetailParams,
  sales: api.getSaleDetailParams,
  rents: api.getRentDetailParams,
}

const bookingForms = {
  houses: 'view_appointment',
  sales: 'view_appointment_sale',
  rents: 'view_appointment_rent',
} as const

const isHome = (type?: string): type is keyof typeof loaders => Object.hasOwn(loaders, type ?? '')

/** Parses "object_type:houses,object_id:1". */
const readButton = (text: string): ContentButtonRecord =>
  Object.fromEntries(text.split(',').map((pair) => pair.split(':', 2).map((part) => part.trim())))

/**
 * Returns undefined for types without a form, which leaves `popup` empty. For example,
 * "object_type:houses,object_id:1" gives `view_appointment` with `object_id` "1", but a
 * community's id is posted as `community_id`.
 */
function formOf({ object_type, object_id }: ContentButtonRecord): ContentForm | undefined {
  const users = useUsersStore()
  const person = { phone: users.getUserinfoPhone, name: users.getUserinfoName }
  if (isHome(object_type)) {
    return {
      formName: bookingForms[object_type],
      title: '预约看房',
      defaultData: { ...person, object_type, object_id },
    }
  }
  if (object_type !== 'communities') return undefined
  return {
    formName: 'view_subscribe_community',
    title: '订阅小区',
    defaultData: { ...person, community_id: object_id },
  }
}

/** Handles the call, booking and subscription buttons in a rich text. */
export function useContentButtons() {
  const { telCall } = telCallMixin()
  const popup = shallowRef<ContentForm | 'land'>()

  async function call({ object_type, object_id }: ContentButtonRecord) {
    if (!isHome(object_type)) return
    showLoading('加载中...', { mask: true })
    // `finally` comes first, so the loading indicator is hidden before `catch` shows a toast.
    // After a failure `catch` returns undefined, and the check below ends the call.
    const answer = await loaders[object_type]({ id: object_id })
      .finally(hideLoading)
      .catch((reason) => {
        if (isGone(reason)) showToast('房源已失效')
      })
    if (!answer) return
    const { id, title, phone, phone_extnum, config_middle_phone, user_id } = answer.data
    // The number gets its extension only if `is400` accepts it. Spreading `false` adds nothing, so
    // `user_id` is sent for houses alone.
    await telCall({
      object_type,
      object_id: id,
      title,
      phone: phone && is400(phone) ? withExtension(phone, phone_extnum) : phone,
      config_middle_phone: config_middle_phone || 0,
      ...(object_type === 'houses' && { user_id }),
      ...('property_type' in answer.data && { property_type: answer.data.property_type }),
    })
  }

  function tapButton({ id, 'data-value': value }: HtmlElement['attr']) {
    if (!value) return
    const button = readButton(value)
    if (id === 'phone') void call(button)
    // Land has no `ContentForm`, so `popup` holds the marker 'land' instead.
    if (id === 'form') popup.value = button.object_type === 'tudis' ? 'land' : formOf(button)
  }

  return { popup, tapButton }
}
