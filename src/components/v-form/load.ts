import { api, getSetting } from '@/api'
import type { FormFieldRecord } from '@/api/records/form'
import { formData } from '@/forms'
import type { FormFileRecord } from '@/forms/types'
import { getConformCategoryData } from '@/mixin/category'
import type { PageRoute } from '@/runtime'
import { useUsersStore } from '@/store'
import { refetchEdited, editKey, recordToEdit } from '@/utils/edited-record'
import type { FormProps } from './context'
import {
  arrangeFields,
  completeFields,
  finalLabels,
  type FormField,
  type FormSetup,
  serverField,
  sourcesOf,
  urlOf,
} from './core/build'
import type { FormValues } from './core/values'
import { loadWidgets, type Widgets } from './widgets'

export interface LoadedForm {
  file: FormFileRecord
  url: string
  /** If the form edits a record: the key of the record's copy in the phone's storage. */
  storeKey?: string
  /** Refetches the values of the edited record. Resolves to undefined if the record no longer exists. */
  readValues?: () => Promise<FormValues | undefined>
  /** The labels of the fields that the user can only fill in for a new record, joined by "、". */
  exitHideFieldLabel: string
  fields: FormField<unknown>[]
  values: FormValues
  setup: FormSetup
  widgets: Widgets
}

async function getRemoteFormData(formName: string): Promise<FormFieldRecord[]> {
  const { data } = await api.getFormData({ form_key: formName })
  return (data ?? []).map(serverField)
}

/** Caches the settings for paying with points, so that the field for points appears together with the other fields. */
const preloadPointSettings = () => getSetting({ key: 'points' }).catch(() => {})

/** Why a form cannot be shown. */
export type Obstacle = 'unknownName' | 'recordGone'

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
  // Some forms only add something to a record, for example a viewing to a client. Their URL does not contain "update".
  const changesRecord = url.includes('update')
  const editing = !!record && changesRecord
  // Do not edit a record without its values, because an empty form would overwrite them on the server.
  if (editing && !stored) return 'recordGone'
  const merged = [...file.data, ...(file.remote_resource ? await getRemoteFormData(formName) : [])]
  const setup: FormSetup = {
    file,
    record,
    editing,
    typed,
    defaultData,
    defaultKey,
    defaultOptions,
    accountType: useUsersStore().getUserinfoAccount,
  }
  const arranged = arrangeFields(merged, setup)
  const [sources, widgets] = await Promise.all([
    getConformCategoryData(sourcesOf(arranged), route.query),
    loadWidgets(arranged.map((field) => field.type)),
    preloadPointSettings(),
  ])
  const startFrom = (from?: FormValues) => completeFields(arranged, sources, { ...setup, record: from })

  async function readValues() {
    const now = await (refetch ?? refetchEdited)(storeKey!)
    return now && startFrom(now).values
  }

  return {
    ...startFrom(record),
    file,
    storeKey,
    readValues: editing ? readValues : undefined,
    setup,
    widgets,
    url,
    exitHideFieldLabel: finalLabels(merged),
  }
}
