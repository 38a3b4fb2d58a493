import { computed, onMounted, watch } from 'vue'
import type { FormOption } from '@/api/records/form'
import { blockMixin } from '@/mixin/block'
import { offeredOptions, optionValue } from '../core/options'
import { type FormValues, isEmpty, sameValue } from '../core/values'
import { type FieldProps, formFieldMixin } from '../field'

/**
 * Sends the request for the options that fit the form's current values. Returns undefined while a value that the
 * request needs is missing.
 */
type Source = (values: FormValues) => Promise<{ data?: unknown }> | undefined

const hints: Partial<Record<string, string>> = { loading: '加载中...', error: '加载失败，点击重试', ready: '暂无选项' }

/**
 * Returns the state of a single-choice field whose options come from the server. When one of the `related` sibling
 * fields changes, the options are loaded again and the first one is selected. If there are no options, the field is not
 * required.
 */
export function useFetchedOptions(props: FieldProps, related: string[], source: Source) {
  const list = blockMixin(async () => (await source(form.curValue))?.data)
  const options = computed(() =>
    offeredOptions(props.datas, Array.isArray(list.data) ? (list.data as FormOption[]) : []),
  )
  const field = formFieldMixin(props, { fillable: (): boolean => list.status !== 'ready' || options.value.length > 0 })
  const { form } = field

  /**
   * Loads the field's options from the server. If `takesFirst` is true and the field is empty, also selects the first
   * option. By default, it does not do so when the form edits an existing record, because this would change the record
   * without the user's knowledge. If the user submits the form before the options have loaded, the submission waits.
   */
  function load(takesFirst = !form.editing) {
    list.data = undefined
    const loaded = list.load().then(() => {
      const [first] = takesFirst ? options.value : []
      if (!first || !isEmpty(field.thisValue)) return
      field.thisValue = optionValue(props.datas, first)
      form.markUntouched(props.datas.key)
    })
    form.hold(loaded, false)
  }

  // Start to watch the sibling fields only when all widgets are mounted. Until then, these fields get their initial
  // values, which must not count as changes.
  onMounted(() => {
    load()
    watch(
      () => related.map((key) => form.curValue[key]),
      (now, before) => {
        if (now.every((value, at) => sameValue(value, before[at]))) return
        field.thisValue = ''
        load(true)
      },
    )
  })

  return {
    field,
    options,
    /** The placeholder while the field has no options, for example "加载中...". Undefined if there are options. */
    hint: computed(() => (options.value.length ? undefined : hints[list.status])),
    retry: () => list.status === 'error' && load(),
  }
}
