import { formFileMap } from '../../../src/forms'
import type { App } from '../../support/app'
import { openForm } from '../../support/form'
import { expect, benchTest as test } from '../../support/journey'

type Row = { id: number } & Record<string, unknown>

/** The first row of one of the portal's lists, as an account sees it. */
async function newest(app: App, account: string, path: string) {
  const response = await fetch(`${app.url}/api/v1.0/${path}`, { headers: { authorization: `Bearer demo-${account}` } })
  return (await response.json()).data[0] as Row
}

test.for([
  { who: 'a visitor', as: undefined },
  { who: 'a member with another number', as: 'member' },
])('$who books a viewing, and the broker finds it', async ({ as }, { app }) => {
  const field = (label: string) => app.screen.getByRole('form').getByLabel(label, { exact: true })
  await app.open('/sale/detail?id=1', { as })
  await app.screen.getByRole('button', { name: '预约看房' }).first().click()
  await field('姓名').fill('张三')
  await field('手机').fill('13700000001')
  await field('手机').blur()
  if (as) await app.answer('确定')
  await app.tap('获取验证码')
  await app.sees('验证码已发送')
  await field('验证码').fill('123456')
  await app.tap('立即预约')
  await app.sees('提交成功')
  expect(await newest(app, 'agent', 'admin/sale/appointment/list')).toMatchObject({
    name: '张三',
    phone: '13700000001',
    object: { id: 1 },
  })
})

/** What a publisher would have to type or tick; each form takes the fields that it has. */
const typed = {
  community_title: '滨江花园',
  community_id: 1,
  title: '江景好房',
  content: '<p>欢迎看房</p>',
  xingming: '林晓',
  phone: '13800000011',
  zj: 134.25,
  mj: 89.5,
  zlc: 18,
  face_width: 6,
  floor_height: 4,
  depth: 9,
  circulation_year: 30,
  qzq: 12,
  mzq: 1,
  transfer_fee: 5,
  residue_rent_time: 9,
  structure: '1,2',
  feature: '1,2',
  region: '101',
}

const publishing = Object.keys(formFileMap).filter((name) =>
  /^(sale|rent|transfer)(_(shop|office|store|plant|land|park))?$/.test(name),
)

test.for(publishing)('%s is published, and an edit changes only what was edited', async (formName, { app }) => {
  const path = formName.startsWith('sale') ? 'admin/sale' : 'admin/rent'
  const defaultData = { ...typed, ...(formName.endsWith('_store') && { shop_type: '1,2' }) }
  let form = await openForm(app, { formName, defaultData }, { as: 'agent' })
  await form.submit()
  await app.sees('提交成功')
  const record = await newest(app, 'agent', `${path}/list`)
  expect(record).toMatchObject({ title: '江景好房', zj: 134.25, feature: ['1', '2'], region_title: '滨江区' })

  form = await openForm(app, { formName, record }, { as: 'agent' })
  await form.fill('联系人', '林经理')
  await form.submit()
  await app.sees('提交成功')
  const { date_valid: _renewed, ...kept } = record
  expect(await newest(app, 'agent', `${path}/list`)).toMatchObject({ ...kept, xingming: '林经理' })
})
