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
  /** The storage key of the edited record. */
  storeKey?: string
  /** Refetches the initial values of an edit. Resolves to undefined if the record has moved. */
  readValues?: () => Promise<FormValues | undefined>
  /** The labels of the fields that cannot be changed after the submission. */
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

/** Why a form cannot be shown. Without the edited record, it would be empty and overwrite that record. */
export type Obstacle = 'unknownName' | 'recordGone'

/** Loads and builds everything that a form needs. */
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
  // Other forms with a record only act on it, for example to refuse a report or to note a deal.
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
    // The submission needs to know whether points can be spent.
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
