/**
 * The forms of the app. Each form is a file that describes its fields as data.
 *
 * To add a form, create a file with its name in the folder of its subject, and add the file to `map.ts`. `types.ts`
 * describes the format, and `shared/fields.ts` has a function for each type of field. The other files in `shared/` are
 * parts that several forms have in common.
 */
import type { FormFieldRecord } from '@/api/records/form'
import type { Query } from '@/runtime'
import { formFileMap } from './map'
import type { FormFileRecord } from './types'

export { formFileMap }

export type FormName = keyof typeof formFileMap

/** Returns whether a form with this name exists. The name may come from a URL, so it can be any text. */
const isFormName = (name: string): name is FormName => Object.hasOwn(formFileMap, name)

/**
 * Returns the form that the page's URL names in `formName`. If that is not one of the page's own forms, returns the
 * first of these.
 */
export const formOf = <Own extends FormName>({ formName }: Query, own: readonly [Own, ...Own[]]): Own =>
  own.find((name) => name === formName) ?? own[0]

function allFields({ data = [], inherit = [] }: FormFileRecord): FormFieldRecord[] {
  return [...data, ...inherit.flatMap(allFields)]
}

/**
 * Returns a copy of a form, which the caller may change. The fields of its fragments follow its own. If several fields
 * have the same key, only the first one is kept. Section titles have no key, so all of them stay.
 */
export function mergeForm(file: FormFileRecord): FormFileRecord {
  const { inherit: _fragments, ...own } = file
  const data = allFields(file).filter(({ key }, at, all) => !key || all.findIndex((field) => field.key === key) === at)
  // Clone each field separately. In a single clone of the list, fields could still share an object, such as their
  // options.
  return { ...structuredClone(own), data: data.map((field) => structuredClone(field)) }
}

/** Loads a form and adds the fields of its fragments. Resolves to an empty object if the name is unknown. */
export async function formData(name: string): Promise<FormFileRecord> {
  return isFormName(name) ? mergeForm((await formFileMap[name]()).default) : {}
}
