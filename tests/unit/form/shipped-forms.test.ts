/*
 * Checks the form definitions that ship with the app, as the loader hands them out after merging
 * inherited parts. The first tests cover the merging itself; the others load forms by name through
 * `formData` and check that references resolve, that fields come in the expected order, and that
 * certain properties are set. `fieldsOf` and `orderOf` give the fields in display order, while the
 * completeness test reads the merged data directly.
 */
import { describe, expect, test } from 'vitest'
import type { FormFieldRecord } from '@/api/records/form'
import { formData, formFileMap, mergeForm, type FormName } from '@/forms'
import { hidden, section, text } from '@/forms/shared/fields'
import { settings } from '../../../portal/settings'

const names = Object.keys(formFileMap) as FormName[]
/**
 * The portal's settings, in which the `set_data`, `set_data_cate` and `set_data_system` names of
 * the fields must exist.
 */
const site = settings({ memory: new Map() })

/** Resolves to the form's fields in the order in which they are shown. */
async function fieldsOf(name: FormName) {
  const { data = [] } = await formData(name)
  // A field without `sort` counts as 0. The sort is stable, so fields with equal numbers keep the
  // order of the merge, and it works on a copy, so the loaded data stays as it was.
  return data.toSorted((a, b) => (a.sort ?? 0) - (b.sort ?? 0))
}
/**
 * Section titles have no key and appear by their label, so an expected order mixes keys with
 * titles such as 价格信息.
 */
const orderOf = async (name: FormName) => (await fieldsOf(name)).map(({ key, label }) => key ?? label).join(' ')

describe('the loader', () => {
  test('keeps the first field of a key, and every section title', () => {
    // The form's own fields come first, then each parent's, with a parent's own before those it
    // inherits. So `a` from here loses to the form's own, `c` is kept, and the second `b` is
    // dropped together with its `required`. The title "one" has no key and stays twice.
    const deep = { data: [hidden('a', 'deep'), hidden('c', 'deep')] }
    const first = { url: 'unused', inherit: [deep], data: [section('one'), hidden('b', 'first')] }
    const second = { data: [section('one'), hidden('b', 'second', { required: true })] }

    expect(mergeForm({ login: true, inherit: [first, second], data: [text('a', 'own')] })).toEqual({
      login: true,
      data: [text('a', 'own'), section('one'), hidden('b', 'first'), hidden('c', 'deep'), section('one')],
    })
  })

  // Names are matched exactly, including case, and 'constructor' must not find what objects
  // inherit.
  test.each(['advisernews', 'Sale', '', 'constructor'])('knows no form "%s"', async (name) => {
    expect(await formData(name)).toEqual({})
  })

  test('hands out a copy', async () => {
    // Loads the form anew on each call. The rule pushed into the first result must not turn up in
    // the second, or one page could change a form for the next.
    const phoneRules = async () => (await fieldsOf('login_tel'))[0]?.rules
    ;(await phoneRules())?.push('isEmail')
    expect(await phoneRules()).toEqual(['isTel'])
  })
})

/** For some types of fields: properties of which at least one is required. */
const NEEDS: Partial<Record<FormFieldRecord['type'], (keyof FormFieldRecord)[]>> = {
  radio: ['options', 'set_data', 'set_data_models'],
  checkbox: ['set_data', 'set_data_cate'],
  cascader: ['set_data', 'set_data_cate'],
  ajax: ['set_data_cate'],
  radiorelate: ['relate_params'],
  autocomplete: ['sql'],
  autocompleteuser: ['sql'],
  agreement: ['options'],
  star: ['options'],
  telcode: ['field'],
  textbank: ['dynamic_key'],
}

/** Posted values that have no field. */
const UNSHOWN = ['cate_line', 'cate_metro', 'dj']

test.each(names)('%s is complete', async (name) => {
  const { url, data = [], filter_field = [] } = await formData(name)
  const keys = data.map(({ key }) => key)
  // The fragment for prices uses the field `mj` of the form that includes it.
  const brothers = [...keys, ...UNSHOWN, ...(name === 'inherit_sale_price' ? ['mj'] : [])]

  // Fragments starting with `inherit_` have no address to post to, and view_news_paper is the one
  // other form allowed to lack it.
  expect(Boolean(url)).toBe(!name.startsWith('inherit_') && name !== 'view_news_paper')
  expect(data).not.toHaveLength(0)
  // `filter_field` may be a single object or a list; wrapping and flattening treats both alike.
  for (const { key } of [filter_field].flat()) expect(keys).toContain(key)

  for (const field of data) {
    const { key, type, set_data, set_data_cate, set_data_system, relate_params } = field
    expect(field.label, key).toBeTruthy()
    // One of the listed properties is enough, and a type that `NEEDS` does not list passes.
    expect(NEEDS[type]?.some((property) => field[property]) ?? true, `${key} has its source`).toBe(true)

    // Collects the keys of other fields that this one refers to. `update_field` can hold several,
    // separated by commas. A reference to a key that neither the form nor `UNSHOWN` has fails the
    // test.
    const named = [field.field, field.update_field?.split(','), relate_params?.key, relate_params?.key1].flat()
    for (const brother of named.filter(Boolean)) expect(brothers, key).toContain(brother)

    // A category must also have items, because a choice without any could not be made. For the two
    // below it is enough that the name exists.
    if (set_data) expect(site.category[set_data]?.items.length, set_data).toBeGreaterThan(0)
    if (set_data_cate) expect(site.cate).toHaveProperty(set_data_cate)
    if (set_data_system) expect(site.system).toHaveProperty(set_data_system)
    for (const { key } of field.buttons ?? [])
      expect(site.category.template_types?.items).toContainEqual(expect.objectContaining({ key }))
  }
})

/**
 * Runs of fields that several expected orders share, so that a change to such a run is made in one
 * place.
 */
const PLACE = 'region cate_line address map'
const ALBUM = '房源相册 thumb tujis code_video up_video code_vr 房源描述 title'
const VERIFY = '房源核验 verify_code_number verify_code_url'
const CONTACT = '其他 xingming phone fd_name fd_phone fd_note'

test.each<[FormName, string]>([
  [
    'view_topic',
    'from_tag from_tag_id topic_id name phone vercode date_appointment object_type object_id agreement share_from title spm',
  ],
  ['view_special_pay', 'name phone vercode code user_point good_id good_type good_num share_from title spm'],
  ['view_vote', 'title thumb votes content tujis video project_id object_id object_type share_from spm'],
  ['vote_participant', 'title thumb content tujis video project_id id'],
  [
    'view_xiaoqu_community_door',
    'community_title community_id title zlhx hxts dj ratio mj shi ting wei chu yangtai yimaojian cate_type community_build tujis sort object_type',
  ],
  ['rentdemand', 'community_title community_id region shi ting zj mj jtyq xingming phone'],
  ['saleentrust_hidden', 'object_type title shi ting wei chu yangtai mj zj fd_name fd_phone be_entrust_id'],
  [
    'update_agent',
    'nickname avatar agent_regions main_community_title dpgg cynx main_community remark account_type_key',
  ],
  ['chanteam', 'type uid_title uid nickname account_type phone password password_confirmation role_id'],
  [
    'sale',
    `二手房-基本属性 cate_type community_title community_id ${PLACE} fwjg zxcd cx fl arch ratio period szlc zlc mj fwpt feature 户型信息 shi ting wei chu yangtai entrust_id 价格信息 zj dj ${ALBUM} hxmd yzxt sffx xqpt fwjs content jysxtit tradeal mortgage replaces kfsj ${VERIFY} ${CONTACT}`,
  ],
  [
    'sale_plant',
    `cate_type 基本属性 shop_type plant_new_old structure ${PLACE} kbfp mj szlc first_layer_height feature 价格信息 zj dj down_payment ${ALBUM} hxmd yzxt sffx fwjs content 更多信息 period land_status service_voltage building_bearing fire_filing fwpt special_label ${VERIFY} ${CONTACT}`,
  ],
  [
    'sale_simple',
    '二手房-基本属性 community_title cate_type community_id region zj mj dj shi ting wei 详情设置 title tujis up_video address map zxcd cx szlc zlc fwpt feature content 推广方式 sales 其他 xingming phone entrust_id',
  ],
  [
    'rent_land',
    `flow_type cate_type 基本属性 land_use land_source circulation_year land_use_certificate all_warrant zlfs ${PLACE} mj mj_unit special_label feature 价格信息 zj zj_unit qzq fkfs condo_tour_price condo_tour_discount ${ALBUM} fyld zbpt content ${CONTACT}`,
  ],
  [
    'transfer_park',
    `flow_type cate_type 基本属性 shop_type region address map mj feature 价格信息 zj zj_unit transfer_fee residue_rent_time fkfs 房源相册 thumb tujis 房源描述 title content ${CONTACT}`,
  ],
])('the form %s has its fields in the right order', async (name, order) => {
  expect(await orderOf(name)).toBe(order)
})

// The properties that set a form apart from its relatives: transfer_shop and rent_shop both have
// `flow_type`, but with different values. Only the listed properties are compared.
test.each<[FormName, string, Partial<FormFieldRecord>]>([
  ['check_tel', 'phone', { disabled: true }],
  ['view_vote', 'title', { type: 'autocomplete' }],
  ['transfer_shop', 'flow_type', { value: 'flow_type_zhuanrang' }],
  ['rent_shop', 'flow_type', { value: 'flow_type_chuzu' }],
  [
    'sale_land',
    'all_warrant',
    {
      options: [
        { key: '1', title: '有' },
        { key: '0', title: '无' },
      ],
    },
  ],
])('%s has its own %s', async (name, key, expected) => {
  expect((await fieldsOf(name)).find((field) => field.key === key)).toMatchObject(expected)
})

test('a form that sets a password by a texted code asks a logged-in user for the code too', async () => {
  // Compared with true itself, so leaving out `keep_code` fails for both forms.
  for (const name of ['forget_tel', 'password_phone']) expect((await formData(name)).keep_code).toBe(true)
})

/** The fields for a phone number or a password of somebody other than the user, by form. */
const OTHER_PEOPLE = {
  client: 'client_phone',
  client_item: 'client_phone',
  houses_appointment: 'phone',
  rent_appointment: 'phone',
  sale_appointment: 'phone',
  chanteam: 'phone password password_confirmation',
  groupbuy_check: 'phone',
  red_check: 'phone',
  team_item: 'phone password password_confirmation',
  view_client: 'phone',
}

test('the phone may only fill in the numbers and passwords of its user', async () => {
  const unfilled = new Map<string, string>()
  for (const name of names.filter((each) => !each.startsWith('inherit_'))) {
    // Picks the phone and password fields that the device may not fill in. A missing
    // `autocomplete` counts as 'off', so a new phone field is reported until it either allows
    // filling in or is listed in `OTHER_PEOPLE`. Fields labelled 房东电话 are left out.
    const fields = (await fieldsOf(name)).filter(
      ({ type, label, rules, autocomplete = 'off' }) =>
        (['phone', 'password'].includes(type) || rules?.includes('isTel')) &&
        autocomplete === 'off' &&
        label !== '房东电话',
    )
    if (fields.length) unfilled.set(name, fields.map(({ key }) => key).join(' '))
  }
  // Works both ways: an unlisted field fails, and so does a listed one that now allows filling in.
  // The keys of a form must be listed in display order, as in 'phone password
  // password_confirmation'.
  expect(Object.fromEntries(unfilled)).toEqual(OTHER_PEOPLE)
})
