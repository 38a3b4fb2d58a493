/*
 * Stores reusable texts for listings by user and type, and limits how many of each type a user may
 * create. Two accounts start with a set of samples. The type keys from the site's categories feed
 * both the validation and the count of used places, so the two accept the same types.
 */
import { accounts } from '../../city/users'
import {
  create,
  daysAgo,
  list,
  mine,
  oneOf,
  refuse,
  remove,
  required,
  table,
  update,
  type Context,
  type Endpoints,
} from '../../core'
import { optionsOf, titleOf } from '../../settings/categories'

interface Template {
  id: number
  user_id: number
  template_type: string
  title: string
  content: string
  /** Only approved templates are offered in the forms. */
  checked: number
  type: number
  sort: number
  updated_at: string
}

/** The maximum number of templates per user and type. */
const QUOTA = 3

/** The initial templates. The types "sffx" and "zbpt" have none, and the quota of "hxmd" is used up. */
const texts: [type: string, title: string, content: string][] = [
  ['content', '南北通透好房', '户型方正，南北通透，全天采光充足。小区人车分流，步行五分钟到地铁站，欢迎预约看房。'],
  ['content', '精装拎包入住', '业主自住装修，保养如新，品牌家电家具齐全，拎包即可入住。'],
  ['hxmd', '学区地铁房', '对口重点小学，紧邻地铁口，满五唯一，税费低。'],
  ['hxmd', '高层景观房', '高楼层，前方无遮挡，客厅和主卧都能看到江景。'],
  ['hxmd', '低总价小户型', '总价低，得房率高，适合首次置业。'],
  ['yzxt', '诚心出售', '业主因置换诚心出售，价格可谈，看房方便。'],
  ['xqpt', '配套成熟', '小区自带幼儿园和健身步道，门口有超市、菜场和社区医院。'],
  ['fwjs', '全程陪同', '熟悉本商圈，从看房、签约到贷款过户全程陪同。'],
  ['fyld', '采光好', '朝南大卧室带飘窗，干净整洁，随时可以入住。'],
  ['xqjs', '安静安全', '封闭式管理，24小时安保，绿化率高。'],
  ['jtcx', '近地铁', '距地铁站约400米，门口有多条公交线路。'],
]

/**
 * Gives both accounts the same 11 texts under separate ids: the agent gets 1 to 11 and the member
 * 12 to 22. One title starts unapproved, so that both values of checked occur. The dates run from
 * 2 to 12 days ago.
 */
const houseTemplates = table<Template>('HouseTemplate', () =>
  [accounts.agent, accounts.member].flatMap((user, nth) =>
    texts.map(([template_type, title, content], at) => ({
      id: nth * texts.length + at + 1,
      user_id: user.id,
      template_type,
      title,
      content,
      checked: Number(title !== '低总价小户型'),
      type: 0,
      sort: 1,
      updated_at: daysAgo(at + 2),
    })),
  ),
)

/**
 * Counts unapproved templates too, so the three samples of "hxmd" fill the quota although only two
 * are approved.
 */
const used = (context: Context, type: unknown) =>
  houseTemplates.all(context).filter((row) => mine(row, context) && row.template_type === type).length

const types = optionsOf('template_types').map(({ key }) => key)
/** Whether the site has set a quota for this type. */
const isCounted = (type: unknown) => type !== 'zbpt'
const rules = {
  template_type: required('模板分类', oneOf(...types)),
  title: required('标题'),
  content: required('模板内容'),
}
/**
 * The title of the type is looked up on each reading and is not stored with the row.
 */
const view = (row: Template) => ({ ...row, template_type_title: titleOf('template_types', row.template_type) })

/**
 * Supplies the fixed fields of a new template, and so runs before the row exists. That is why the
 * test is >=: with two templates a third is accepted, and with three the next is refused.
 */
function withinQuota(context: Context) {
  if (used(context, context.body.template_type) >= QUOTA) refuse('该分类的模板数量已达上限')
  return { checked: 1, type: 0, updated_at: daysAgo(0) }
}

/** The texts that a publisher reuses in listings. */
export const templates: Endpoints = {
  'GET admin/house-template/list': list(houseTemplates, {
    where: mine,
    by: ['template_type', 'checked', 'type'],
    view,
  }),
  'GET admin/house-template/count': (context) =>
    types.filter(isCounted).map((key) => ({ key, used: used(context, key), total: QUOTA })),
  'POST admin/house-template/create': create(houseTemplates, { rules, view, fill: withinQuota }),
  'POST admin/house-template/update': update(houseTemplates, { rules, view, where: mine }),
  'POST admin/house-template/check': update(houseTemplates, {
    where: mine,
    rules: { checked: required('审核状态', oneOf(0, 1)) },
    message: '设置成功',
  }),
  'POST admin/house-template/delete': remove(houseTemplates, { where: mine }),
}
