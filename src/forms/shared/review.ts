import type { FormFieldRecord, StarAspect } from '@/api/records/form'
import type { FormFileRecord } from '../types'
import inheritShareFrom from '../visitor/inherit_share_from'
import { checkbox, image, textarea } from './fields'

/** What a review, an answer or a reply says. */
export const opinion = (label: string) => textarea('content', label, { required: true, max: 500, min: 10 })

/** Rows of stars, posted as score1, score2 … */
export const aspects = (...rows: [label: string, desc?: string][]): StarAspect[] =>
  rows.map(([label, desc], at) => ({ value: `score${at + 1}`, label, ...(desc && { desc }) }))

interface Review {
  stars: FormFieldRecord
  /** The category of the site settings that holds the tags. */
  tags: string
  /** The hidden fields that say what is reviewed. */
  subject: FormFieldRecord[]
}

/** Stars, a text, pictures and tags. */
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
