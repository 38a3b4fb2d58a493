import { radio, text } from '../shared/fields'
import { fixedKind, listingFields, whereabouts, officeGrade, vary } from '../shared/listing'
import type { FormFileRecord } from '../types'
import { rentBlocks } from './blocks'

/** The form to publish an office to let: as a whole, in parts, or as a co-working space. */
export default {
  url: 'admin/rent/create',
  inherit: rentBlocks,
  filter_field: [
    { key: 'office_publish_type', data: { key_lianhebangong: ['lhbgpp', 'room_type', 'kzl'] } },
    { key: 'can_split', data: { key_1: ['qzmj'] } },
    officeGrade,
  ],
  data: listingFields(
    ...fixedKind('rent_xiezilou'),
    radio('office_publish_type', '发布类型', { required: true, set_data: 'office_publish_type' }),
    text('lhbgpp', '联合办公品牌', { required: true }),
    radio('room_type', '房型', { required: true, set_data: 'room_type' }),
    text('kzl', '可租量', { required: true }),
    'office_type',
    'office_level',
    'can_register',
    'office_community',
    'community_id',
    ...whereabouts,
    'building',
    'szlc',
    'zlc',
    'mj',
    'zxcd',
    'can_split',
    'qzmj',
    'cx',
    'office_fwpt',
    'office_ts',
    'rent_feature',
    'qzq',
    'mzq',
    'fyld',
    vary('xqjs', { label: '园区介绍' }),
    'zbpt',
    'jtcx',
  ),
} satisfies FormFileRecord
