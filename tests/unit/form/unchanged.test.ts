/*
 * Checks that opening a record in its edit form and sending it untouched leaves the record as it
 * was. For each entry of `kinds`, the test logs in, reads the records, submits them through the
 * mounted form and reads them again. Both readings pass through the same `some` and `view`, so
 * they have the same shape when `changesOf` compares them. A record passes with one success
 * message and no differences.
 */
import { expect, test } from 'vitest'
import { sameValue } from '@/components/v-form/core/values'
import { formData, type FormName } from '@/forms'
import { markets } from '@/utils/market'
import { editableClient } from '@/views/main/crm/components/client'
import { editFormOf } from '@/views/main/sale/components/kinds'
import type { AccountName } from '../../../portal/city/users'
import { mountForms } from '../../support/mounted-form'

type Row = { id: number } & Record<string, unknown>

interface Kind {
  as: AccountName
  /** The API path of the record, or of a list of records. */
  path: string
  /**
   * A function picks the form per row. It also changes how many rows are tested: a fixed name
   * tests each id, a function only one row per sort.
   */
  form: FormName | ((row: Row) => FormName)
  /**
   * Gets the row as the API sent it, before `view` converts it.
   */
  some?: (row: Row) => boolean
  /** Converts the record as the page does that opens the form. */
  view?: (row: Row) => Row
}

/**
 * An `object_id` of 0, null or an empty string counts as absent here, just like a missing one.
 */
const application = (kind: string) => (row: Row) => row.object_type === kind && !row.object_id

const namesCommunity = ({ community_id }: Row) => !sameValue(community_id, '')

const kinds: Kind[] = [
  { as: 'agent', path: 'admin/sale/list?p=100', form: (row) => editFormOf(markets.sales, row as never) },
  { as: 'agent', path: 'admin/rent/list?p=100', form: (row) => editFormOf(markets.rents, row as never) },
  { as: 'member', path: 'admin/sale/demand/list', form: 'saledemand', some: namesCommunity },
  { as: 'member', path: 'admin/rent/demand/list', form: 'rentdemand', some: namesCommunity },
  { as: 'agent', path: 'admin/sale/appointment/follow/list?appointment_id=1', form: 'sale_follow' },
  {
    as: 'adviser',
    path: 'admin/houses/appointment/follow/list?appointment_id=3',
    form: 'houses_follow',
    some: ({ user_id }) => user_id === 41,
  },
  { as: 'agent', path: 'admin/house-template/list', form: 'house_template' },
  { as: 'agent', path: 'admin/apply/list', form: 'view_xiaoqu', some: application('communities') },
  { as: 'agent', path: 'admin/apply/list', form: 'view_xiaoqu_community_door', some: application('house_types') },
  { as: 'agent', path: 'admin/subject-page/list', form: 'subject_member' },
  { as: 'agency', path: 'admin/news-company/list', form: 'companynews' },
  { as: 'agent', path: 'admin/moment/list', form: 'moment_agent' },
  { as: 'adviser', path: 'admin/moment/list', form: 'moment_adviser' },
  {
    as: 'agent',
    path: 'admin/client/get?id=1',
    form: 'client_item',
    view: (row) => editableClient(row as never) as never,
  },
  {
    as: 'agent',
    path: 'admin/client/demand/get?client_id=1',
    form: 'client_demand',
    // The second reading is matched by `id`, so the answers get the client's id from the path. It
    // comes after the spread and therefore wins over an `id` in the answers.
    view: (answers) => ({ ...answers, id: 1, client_id: 1 }),
  },
  { as: 'agent', path: 'admin/vote/object/self', form: 'vote_participant' },
  {
    as: 'memberUpgradeRefused',
    path: 'user/update/application',
    form: 'update_agent',
    // Lifts the fields in `attrs` to the top level, where the form and the comparison look for
    // them. The application's own `id` comes last so that `attrs` can't replace it.
    view: ({ id, attrs }) => ({ ...(attrs as object), id }),
  },
]

/** Reduces pictures and selected records to their URL or id, because the portal adds other properties. */
const plain = (value: unknown) =>
  Array.isArray(value) ? value.map((item) => item.thumb ?? item.key ?? item.id ?? item) : value

/** Resolves to the differences between two versions of a record. */
async function changesOf(before: Row, after: Row, formName: FormName) {
  const { data = [] } = await formData(formName)
  // Ignore hidden fields that the form adds to the record.
  const own = data.filter(({ type, key = '' }) => type === 'hidden' && before[key] === undefined).map(({ key }) => key)
  // Takes the keys of both versions, so a field that the edit added or dropped counts as a change
  // too.
  return Object.keys({ ...before, ...after })
    .filter((key) => !['updated_at', 'date_valid', ...own].includes(key))
    .filter((key) => !sameValue(plain(before[key]), plain(after[key])))
    .map((key) => `${key}: ${JSON.stringify(before[key])} -> ${JSON.stringify(after[key])}`)
}

test.for(kinds)('$form from $path is as it was after an edit without a change', async (kind) => {
  const { as, path, form, some = () => true, view = (row: Row) => row } = kind
  const office = mountForms()
  await office.logIn(as)
  // `flat` lets a path that returns a single record be treated like a list of one.
  const read = async () => [await office.read<Row | Row[]>(path)].flat().filter(some).map(view)
  const rows = await read()
  // With no rows the loop below would not run, and the test would pass without having sent
  // anything.
  expect(rows).not.toHaveLength(0)

  const seen = new Set<string>()
  for (const before of rows) {
    const formName = typeof form === 'string' ? form : form(before)
    // Test one listing per type, and one without a value that its form requires.
    const kindOfRow = typeof form === 'string' ? before.id : `${formName} ${before.office_level === ''}`
    // Two listings with the same form name and an empty `office_level` share the key `<form>
    // true`, so the second is skipped.
    if (seen.has(`${kindOfRow}`)) continue
    seen.add(`${kindOfRow}`)

    const edit = await office.open({ formName, record: before })
    await edit.send()
    // Looks the record up by id because the edit may have changed the order of the list. If the
    // record is gone, `changesOf` throws and the test fails.
    const after = (await read()).find(({ id }) => id === before.id)!
    const outcome = { messages: office.messages(), changes: await changesOf(before, after, formName) }
    // Messages and changes are compared in one object so that a failure shows both: a refused form
    // explains its message, an altered record its fields.
    expect(outcome, `${formName} ${before.id}`).toEqual({ messages: ['提交成功'], changes: [] })
    edit.close()
  }
})
