import { computed, onMounted, watch } from 'vue'
import type { FormOption } from '@/api/records/form'
import { blockMixin } from '@/mixin/block'
import { offeredOptions, optionTitle, optionValue } from '../core/options'
import { type FormValues, isEmpty, sameValue } from '../core/values'
import { type FieldProps, formFieldMixin } from '../field'

/** Requests the options for these form values. Returns undefined while a needed value is missing. */
type Source = (values: FormValues) => Promise<{ data?: unknown }> | undefined

const hints: Partial<Record<string, string>> = { loading: '加载中...', error: '加载失败，点击重试', ready: '暂无选项' }

/** Loads the options of a single-choice field, and reloads them when one of the `related` fields changes. */
export function useFetchedOptions(props: FieldProps, related: string[], source: Source) {
  const list = blockMixin(async () => (await source(form.curValue))?.data)
  const options = computed(() =>
    offeredOptions(props.datas, Array.isArray(list.data) ? (list.data as FormOption[]) : []),
  )
  const field = formFieldMixin(props, { fillable: (): boolean => list.status !== 'ready' || options.value.length > 0 })
  const { form } = field

  function load(selectsFirst = !form.editing) {
    list.data = undefined
    const loaded = list.load().then(() => {
      const [first] = selectsFirst ? options.value : []
      if (!first || !isEmpty(field.thisValue)) return
      field.thisValue = optionValue(props.datas, first)
      form.markUntouched(props.datas.key)
    })
    form.waitFor(loaded)
  }

  // Empty the field if its option was deleted. Otherwise, the form would post an option that the field does not show.
  watch(options, (now, before) => {
    const titleIn = (offered: FormOption[]) => optionTitle(props.datas, offered, field.thisValue)
    const isDeleted = list.status === 'ready' && titleIn(before) && !titleIn(now)
    if (isDeleted) field.thisValue = ''
  })

  // Wait until all fields have set their initial values in `onBeforeMount`.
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
    /** The placeholder while there are no options, for example "加载中..." (loading). */
    hint: computed(() => (options.value.length ? undefined : hints[list.status])),
    retry: () => list.status === 'error' && load(),
  }
}
