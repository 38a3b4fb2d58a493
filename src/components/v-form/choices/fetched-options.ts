import { computed, onMounted, shallowRef, watch } from 'vue'
import { resumable } from '@/api'
import type { FormOption } from '@/api/records/form'
import { usePage } from '@/runtime'
import { offeredOptions, optionValue } from '../core/options'
import { type FormValues, isEmpty, sameValue } from '../core/values'
import { type FieldProps, formFieldMixin } from '../field'

/** Asks for the options that go with the form's values, or answers nothing when there are none to ask for. */
type Source = (values: FormValues) => Promise<{ data?: unknown }> | undefined

/**
 * A one-choice field whose options are fetched, and fetched again when one of the fields `related` changes.
 * The first list keeps the value that the field was given; a later one starts on its first option.
 */
export function useFetchedOptions(props: FieldProps, related: string[], source: Source) {
  const page = usePage()
  const list = shallowRef<FormOption[]>([])
  const options = computed(() => offeredOptions(props.datas, list.value))
  const field = formFieldMixin(props, { initOther: fallBackOnFirst })
  const { form } = field
  let latest = 0

  function fallBackOnFirst() {
    const [first] = options.value
    if (first && isEmpty(field.thisValue)) field.thisValue = optionValue(props.datas, first)
  }

  async function load() {
    const turn = ++latest
    list.value = []
    // The request layer tells of a failure.
    const answer = await resumable(page, async () => source(form.curValue)).catch(() => undefined)
    if (turn !== latest) return
    list.value = Array.isArray(answer?.data) ? answer.data : []
    fallBackOnFirst()
  }

  // Not before all widgets have started: a related field's first report is no change.
  onMounted(() => {
    form.hold(load())
    watch(
      () => related.map((key) => form.curValue[key]),
      (now, before) => {
        if (now.every((value, at) => sameValue(value, before[at]))) return
        field.thisValue = ''
        form.hold(load())
      },
    )
  })

  return { field, options }
}
