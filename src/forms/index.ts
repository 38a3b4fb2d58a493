import type { FormFieldRecord } from '@/api/records/form'
import type { Query } from '@/runtime'
/**
 * Every form of the app as data: a file a form, named as the form, in the folder of its subject.
 * A new form is such a file and a line in `map.ts`. `types.ts` says what a file may hold,
 * `shared/fields.ts` writes a field in a line, and the rest of `shared/` is what several forms have in common.
 */
import { formFileMap } from './map'
import type { FormFileRecord } from './types'

export { formFileMap }

export type FormName = keyof typeof formFileMap

/** Names also arrive in addresses, where anything can stand. */
const isFormName = (name: string): name is FormName => Object.hasOwn(formFileMap, name)

/** The form that an address asks for, if it is one of the page's own; else the first of them. */
export const formOf = <Own extends FormName>({ formName }: Query, own: readonly [Own, ...Own[]]): Own =>
  own.find((name) => name === formName) ?? own[0]

function allFields({ data = [], inherit = [] }: FormFileRecord): FormFieldRecord[] {
  return [...data, ...inherit.flatMap(allFields)]
}

/**
 * A copy of the file, free to be changed, with the fields of its fragments after its own.
 * The first field of a key wins as a whole; section titles all stay.
 */
export function mergeForm(file: FormFileRecord): FormFileRecord {
  const { inherit: _fragments, ...own } = file
  const data = allFields(file).filter(({ key }, at, all) => !key || all.findIndex((field) => field.key === key) === at)
  // Field by field, so that two fields built from one piece share nothing afterwards.
  return { ...structuredClone(own), data: data.map((field) => structuredClone(field)) }
}

/** Fetches the form of that name and merges it. An unknown name gives the empty record. */
export async function formData(name: string): Promise<FormFileRecord> {
  return isFormName(name) ? mergeForm((await formFileMap[name]()).default) : {}
}
