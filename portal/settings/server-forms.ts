/*
 * Describes the form about a client's demand as data. Only the two choice fields carry options,
 * which come from the categories when the module loads.
 */
import { optionsOf, type Option } from './categories'

interface BuiltField {
  type: 'radio' | 'checkbox' | 'text' | 'textarea'
  key: string
  label: string
  required: 0 | 1
  /**
   * 1 for the checkbox field, whose answer can hold several options.
   */
  multiple: 0 | 1
  category_options?: Option[]
  /**
   * HTML, not plain text: the area's unit uses an entity.
   */
  unit?: string
}

/** The site's questions about a client's demand. */
export const demandFields: BuiltField[] = [
  { type: 'radio', key: 'budget', label: '购房预算', required: 1, multiple: 0, category_options: optionsOf('zj') },
  { type: 'checkbox', key: 'rooms', label: '意向户型', required: 0, multiple: 1, category_options: optionsOf('shi') },
  { type: 'text', key: 'area', label: '意向面积', required: 0, multiple: 0, unit: 'm&sup2;' },
  { type: 'textarea', key: 'wishes', label: '其他要求', required: 0, multiple: 0 },
]
