import { computed, onMounted, watch } from 'vue'
import type { FormOption } from '@/api/records/form'
import { blockMixin } from '@/mixin/block'
import { offeredOptions, optionValue } from '../core/options'
import { type FormValues, isEmpty, sameValue } from '../core/values'
import { type FieldProps, formFieldMixin } from '../field'

/** Asks for the options that go with the form's values, or answers nothing when there are none to ask for. */
type Source = (values: FormValues) => Promise<{ data?: unknown }> | undefined

const hints: Partial<Record<string, string>> = { loading: '加载中...', error: '加载失败，点击重试', ready: '暂无选项' }

/**
 * A one-choice field whose options are fetched, and fetched again when one of the fields `related` changes.
 * The first list keeps the value that the field was given; a later one starts on its first option.
 * Where there is nothing to choose, nothing must be chosen.
 */
export function useFetchedOptions(props: FieldProps, related: string[], source: Source) {
  const list = blockMixin(async () => (await source(form.curValue))?.data)
  const options = computed(() =>
    offeredOptions(props.datas, Array.isArray(list.data) ? (list.data as FormOption[]) : []),
  )
  const field = formFieldMixin(props, { fillable: (): boolean => list.status !== 'ready' || options.value.length > 0 })
  const { form } = field

  /** A submission waits for the list. */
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

  // Not before all widgets have started: a related field's first report is no change.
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
    /** Why there is nothing to choose from yet. */
    hint: computed(() => (options.value.length ? undefined : hints[list.status])),
    retry: () => list.status === 'error' && load(),
  }
}
