import type { FormFieldRecord, StarAspect } from '@/api/records/form'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'
import { checkbox, image, textarea } from './fields'

/** Returns the field for the text of a review, an answer or a reply. */
export const opinion = (label: string) => textarea('content', label, { required: true, max: 500, min: 10 })

/** Returns the rows of a star rating. Their numbers of stars are posted as `score1`, `score2` and so on. */
export const aspects = (...rows: [label: string, desc?: string][]): StarAspect[] =>
  rows.map(([label, desc], at) => ({ value: `score${at + 1}`, label, ...(desc && { desc }) }))

interface Review {
  stars: FormFieldRecord
  /** The key of the option set with the tags, in the site settings. */
  tags: string
  /** Hidden fields with the type and the id of the reviewed record. */
  subject: FormFieldRecord[]
}

/** Returns the form for a review with stars, a text, pictures and tags. */
export const review = ({ stars, tags, subject }: Review): FormFileRecord => ({
  url: 'comment/create',
  submit_text: '提交点评',
  login: true,
  inherit: [inheritShareFrom],
  data: [
    stars,
    opinion('点评'),
    image('tujis', '上传图片', { multiple: true }),
    checkbox('tag', '标签', { set_data: tags }),
    ...subject,
  ],
})
