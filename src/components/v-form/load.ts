import { api, getSetting } from '@/api'
import type { FormFieldRecord } from '@/api/records/form'
import { formData } from '@/forms'
import type { FormFileRecord } from '@/forms/types'
import { getConformCategoryData } from '@/mixin/category'
import type { PageRoute } from '@/runtime'
import { controlFormArr, useUsersStore } from '@/store'
import { refetchEdited, editKey, recordToEdit } from '@/utils/edited-record'
import type { FormProps } from './context'
import {
  arrangeFields,
  completeFields,
  finalLabels,
  type FormField,
  type Occasion,
  serverField,
  sourcesOf,
  urlOf,
} from './core/build'
import type { FormValues } from './core/values'
import { loadWidgets, type Widgets } from './widgets'

export interface LoadedForm {
  file: FormFileRecord
  url: string
  /** The key under which the edited record is stored on the phone. Missing if the form creates a record. */
  storeKey?: string
  /**
   * Refetches the edited record and converts it to form values. Before the form is submitted, they are compared with
   * the values that were loaded when the form opened, to detect changes by other users. Resolves to undefined if the
   * record cannot be found any more.
   */
  readValues?: () => Promise<FormValues | undefined>
  /**
   * The labels of the fields that are only in the form for a new record, joined by "、". The user cannot change these
   * fields later. Before the form is submitted, a dialog warns the user about them.
   */
  exitHideFieldLabel: string
  fields: FormField<unknown>[]
  values: FormValues
  occasion: Occasion
  widgets: Widgets
}

async function getRemoteFormData(formName: string): Promise<FormFieldRecord[]> {
  const { data } = await api.getFormData({ form_key: formName })
  return (data ?? []).map(serverField)
}

/**
 * Why a form cannot be shown: no form has this name, or the edited record no longer exists. In the second case, the
 * form would be empty, and submitting it would overwrite the record's data with empty values.
 */
export type Obstacle = 'unknownName' | 'recordGone'

/**
 * Loads a form's definition, options and widgets, and builds its fields. Resolves to an `Obstacle` if the form cannot
 * be shown.
 */
export async function getForm(
  { formName, defaultData, refetch, defaultKey, defaultOptions, typed }: FormProps,
  route: PageRoute,
): Promise<LoadedForm | Obstacle> {
  if (!formName) return 'unknownName'
  const file = await formData(formName)
  if (!file.data) return 'unknownName'

  const storeKey = editKey(route)
  const stored = refetch ? defaultData : storeKey ? await recordToEdit(storeKey) : undefined
  const record = storeKey ? { ...stored, id: stored?.id || route.query.id } : undefined
  const url = urlOf(file, Boolean(record))
  // A form for an existing record does not always edit this record. For example, one form adds the photos of a viewing
  // to a client. A form only edits its record if its URL contains "update".
  const editing = !!record && url.includes('update')
  if (editing && !stored) return 'recordGone'
  const merged = [...file.data, ...(file.remote_resource ? await getRemoteFormData(formName) : [])]
  const occasion: Occasion = {
    record,
    editing,
    followingUp: file.follows_up,
    reapplying: file.reapplies,
    switches: file.filter_field,
    typed,
    defaultData,
    defaultKey,
    defaultOptions,
    accountType: useUsersStore().getUserinfoAccount,
  }
  const arranged = arrangeFields(merged, occasion)
  const [sources, widgets] = await Promise.all([
    getConformCategoryData(sourcesOf(arranged), route.query),
    loadWidgets(arranged.map((field) => field.type)),
    // In some forms, the user can pay a part of the price with points that they have collected in the app. Load the
    // rules for this first. Otherwise the user could submit the form before it offers the points.
    getSetting({ key: 'points' }).catch(() => {}),
  ])
  const startFrom = (from?: FormValues) =>
    completeFields(arranged, sources, { ...occasion, record: from }, controlFormArr)

  async function readValues() {
    const now = await (refetch ?? refetchEdited)(storeKey!)
    return now && startFrom(now).values
  }

  return {
    ...startFrom(record),
    file,
    storeKey,
    readValues: editing ? readValues : undefined,
    occasion,
    widgets,
    url,
    exitHideFieldLabel: finalLabels(merged),
  }
}
