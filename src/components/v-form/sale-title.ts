import type { FormContext } from './context'
import { optionTitle } from './core/options'
import { isEmpty, textOf } from './core/values'
import type { Field } from './field'

const titledForms = ['sale', 'rent', 'sale_simple', 'rent_simple']
const titleParts = ['community_title', 'shi', 'ting', 'wei']

/** The last generated title of each form. If the form contains another title, the user has typed it. */
const generated = new WeakMap<FormContext, string>()

/** Returns the title for the community and the rooms in the form, or for those with which the form has opened. */
function titleOf(form: FormContext, atOpening = false): string {
  const parts = titleParts.map((key) => {
    const widget = form.widgets.get(key)
    const value = atOpening ? widget?.datas.value : form.curValue[key]
    if (!widget || isEmpty(value)) return ''
    const { options } = widget.datas
    return options?.length ? optionTitle({}, options, value) : textOf(value)
  })
  return parts.join('')
}

/** Generates the title of a new listing from its community and its rooms, unless the user has written a title. */
export function saleTitle({ form, datas }: Field): void {
  const { formName = '' } = form.props
  if (form.query.id || !titledForms.includes(formName) || !titleParts.includes(datas.key ?? '')) return
  const { title: present } = form.curValue
  // A restored listing can contain a generated title.
  if (!isEmpty(present) && present !== (generated.get(form) ?? titleOf(form, true))) return
  const title = titleOf(form)
  generated.set(form, title)
  form.updateBrotherValue('title', title)
}
