import type { FormField } from './build'

type Field = FormField<unknown>

/** Splits the fields of a form into sections. Every field of the type "title" starts a new section. */
export function sectionsOf(fields: Field[]): { title?: Field; fields: Field[] }[] {
  const sections: { title?: Field; fields: Field[] }[] = [{ fields: [] }]
  for (const field of fields) {
    if (field.type === 'title') sections.push({ title: field, fields: [] })
    else sections.at(-1)?.fields.push(field)
  }
  return sections
}

const withoutSideLabel = ['title', 'hidden', 'agreement', 'star', 'simple', 'textarea', 'ueditor', 'image', 'point']

/**
 * Returns the width of the label column in characters. The maximum is 6, because a wider column would leave too little
 * room for the inputs.
 */
export function labelLength(fields: Field[]): number {
  const lengths = fields.map(({ type, label = '' }) => (withoutSideLabel.includes(type) ? 0 : label.length))
  return Math.min(6, Math.max(4, ...lengths))
}
