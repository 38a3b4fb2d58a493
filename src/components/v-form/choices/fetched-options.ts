import { computed, onMounted, watch } from 'vue'
import type { FormOption } from '@/api/records/form'
import { blockMixin } from '@/mixin/block'
import { offeredOptions, optionValue } from '../core/options'
import { type FormValues, isEmpty, sameValue } from '../core/values'
import { type FieldProps, formFieldMixin } from '../field'

/** Requests the options for the form's values. Returns undefined if there is nothing to request. */
type Source = (values: FormValues) => Promise<{ data?: unknown }> | undefined

const hints: Partial<Record<string, string>> = { loading: '加载中...', error: '加载失败，点击重试', ready: '暂无选项' }

/**
 * A single-choice field whose options are loaded, and loaded again when one of the fields `related` changes. The first
 * load keeps the field's value; later ones select the first option. Without options the field is not required.
 */
export function useFetchedOptions(props: FieldProps, related: string[], source: Source) {
  const list = blockMixin(async () => (await source(form.curValue))?.data)
  const options = computed(() =>
    offeredOptions(props.datas, Array.isArray(list.data) ? (list.data as FormOption[]) : []),
  )
  const field = formFieldMixin(props, { fillable: (): boolean => list.status !== 'ready' || options.value.length > 0 })
  const { form } = field

  /** Loads the options. A submission waits for them. */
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

  // Wait for all widgets, because the initial values of related fields are not changes.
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
    /** Why there are no options. */
    hint: computed(() => (options.value.length ? undefined : hints[list.status])),
    retry: () => list.status === 'error' && load(),
  }
}
