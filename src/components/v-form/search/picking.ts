import { ref, shallowRef } from 'vue'
import type { FormOption } from '@/api/records/form'
import { showToast } from '@/runtime'
import { copiedValues, keysForId } from '../core/pick'
import { type FormValues, isEmpty, partsOf, sameValue, textOf } from '../core/values'
import { type FieldProps, formFieldMixin } from '../field'
import { saleTitle } from '../sale-title'
import type { Search } from './search'

export interface Chosen {
  id: unknown
  title: string
}

/**
 * A field in which the user searches for one or several records and selects them. Other fields of the form get the ids
 * and data of these records.
 */
export function usePicking(props: FieldProps, { collects }: { collects: boolean }) {
  const { datas } = props
  const limit = Number(datas.data_system?.['default.broker_community_num']) || datas.limit
  const open = ref(false)
  /** The selected records of a field for several records. Empty in a field for a single record. */
  const chosen = shallowRef<Chosen[]>([])
  const titles = (separator: string) => chosen.value.map(({ title }) => title).join(separator)
  const ids = () => chosen.value.map(({ id }) => id)
  const titleOf = (record: FormValues) => textOf(record[datas.complete_key ?? 'title'])

  const field = formFieldMixin(props, {
    start(value) {
      const listed: FormOption[] = Array.isArray(value) ? value : []
      chosen.value = listed.map(({ key, title }) => ({ id: key, title: textOf(title) }))
      return listed.length ? titles('、') : value
    },
    state: () => (chosen.value.length ? chosen.value.map(({ id, title }) => ({ key: id, title })) : undefined),
    rules: (own) => [...own, () => (lacksRequiredId() ? `请选择${datas.label}` : undefined)],
  })
  const { form } = field

  /** Returns whether a required id, such as `community_id`, is missing because the user has not selected a record. */
  const lacksRequiredId = (): boolean | undefined => datas.requiredIds?.some((key) => isEmpty(form.curValue[key]))

  function pick(record: FormValues) {
    if (datas.multiple && limit && chosen.value.length >= limit) return showToast(`最多只能选择${limit}条数据`)
    if (!datas.update_field) return
    if (datas.multiple && collects) {
      const known = ids().some((id) => sameValue(id, record.id))
      if (!known) chosen.value = [...chosen.value, { id: record.id, title: textOf(record.title) }]
      field.thisValue = titles(',')
    } else {
      field.thisValue = titleOf(record)
    }
    // Copy the record's data to other fields, for example its address. Also copy empty values, because these fields may
    // still contain data of the record that was selected before.
    for (const [key, value] of copiedValues(datas, record, ids())) form.updateBrotherValue(key, value)
    if (datas.multiple) return
    saleTitle(field)
    open.value = false
  }

  function remove(gone: Chosen) {
    chosen.value = chosen.value.filter((record) => record !== gone)
    for (const key of keysForId(datas)) form.updateBrotherValue(key, ids().join(','))
    field.thisValue = titles(',')
  }

  // Without a selected record, some servers send the text "0" as its id.
  const wasPicked = () => keysForId(datas).some((key) => !['', '0'].includes(textOf(form.curValue[key])))

  /** Selects the search result whose title equals the keyword. Returns false if no result or several results match. */
  function pickNamed({ keyword, results }: Search): boolean {
    const [match, ...furtherMatches] = results.filter((record) => titleOf(record) === keyword)
    if (!match || furtherMatches.length) return false
    const isSelected = ids().some((id) => sameValue(id, match.id)) || (field.thisValue === keyword && wasPicked())
    if (!isSelected) pick(match)
    return true
  }

  function takeText(text: string) {
    const hasList = chosen.value.length > 0
    if (hasList || text === field.thisValue) return
    field.thisValue = text
    const replacesRecord = wasPicked()
    // Remove the record's data, such as its address, from the other fields.
    if (replacesRecord) for (const key of partsOf(datas.update_field)) form.updateBrotherValue(key, '')
  }

  return { field, open, chosen, pick, pickNamed, remove, takeText }
}
