/*
 * Sends forms with recognisable values through a mounted app, then opens the pages where
 * recipients read them and checks that the values appear there. `sendings` gives the readers and
 * pages by form. `send` fills in and submits one form as its sender, and returns the new record's
 * id with an `Entry` for each field left on the form. The test then logs in as each reader in
 * turn, in the same office, and searches that reader's page. A last test makes sure that a form
 * outside `sendings` stands in `unread`, unless its name starts with `inherit_`.
 */
import { expect, test } from 'vitest'
import type { FormField } from '@/components/v-form/core/build'
import { offeredOptions, optionValue } from '@/components/v-form/core/options'
import type { FormValues } from '@/components/v-form/core/values'
import { formFileMap, type FormName } from '@/forms'
import { useUsersStore } from '@/store'
import { cases } from '../../../portal/city/cases'
import { accounts, type AccountName } from '../../../portal/city/users'
import { callers } from '../../journeys/form/callers'
import { mountForms } from '../../support/mounted-form'
import { settle } from '../../support/unit'

/** A user who sees the values that were sent with a form. */
interface Reader {
  as: AccountName
  /** The page that shows the values. `id` is the new record's. */
  at: string | ((id: number) => string)
  taps?: string[]
  /** The fields to check, separated by ",". By default all. */
  only?: string
  /** Fields that the page does not have to show. The keys are the reasons. */
  without?: Partial<Record<string, string>>
}

/**
 * What one form needs beyond its entry in `callers`. A `typed` value wins over a generated one,
 * but `enter` only runs over the form's own fields, so a typed key that is not among them has no
 * effect.
 */
interface Sending {
  /** The values from the page that opens the form, if `callers` does not have them. */
  about?: FormValues
  /** Fields that need certain values. All others get a unique text or number. */
  typed?: FormValues
  readers: Reader[]
}

const { agent } = accounts
/**
 * Typed as a pair, so that title and id are posted together instead of what `entryOf` would make
 * up for each.
 */
const community = { community_title: '滨江花园', community_id: 1 }

/**
 * Reasons serve as keys of `without`. The test reads only that object's values, so the wording is
 * free, but two reasons in one object must differ or the later replaces the earlier.
 */
const IN_ITS_FORM = 'its writer finds it in the form, and the site decides on it'
const COUNTED = 'the tags are counted above the public reviews'

/**
 * No spaces around the commas: the test splits on "," and compares the parts exactly, so a space
 * would leave a field unexcused.
 */
const ownDemand = { [IN_ITS_FORM]: 'region,shi,ting,mj,jtyq,xingming,phone' }
const toOwner = { 'the owner is rung once the broker has accepted': 'fd_name,fd_phone' }

/**
 * The first pair of `about` also becomes the page's query: `{ appointment_id: 1 }` with 'sale'
 * gives `/main/follow/list?object_type=sale&appointment_id=1`. The pair that names the record must
 * therefore stay first.
 */
const followUp = (object_type: string, about: Record<string, number>, as: AccountName = 'agent'): Sending => ({
  about,
  readers: [{ as, at: `/main/follow/list?object_type=${object_type}&${Object.entries(about)[0]!.join('=')}` }],
})
/**
 * Finds the page by the account's fixed id, so it does not depend on an id in the form's answer.
 */
const shop = (path: string, as: 'agent' | 'agency' | 'adviser'): Sending => ({
  readers: [{ as: 'member', at: `/shop/${path}/detail?id=${accounts[as].id}` }],
})
/**
 * Excused on the public page but demanded on the agent's list, so the two readers of `listing`
 * together cover these fields.
 */
const LANDLORD = 'fd_name,fd_phone,fd_note'
/**
 * Pass false for `byLandlord` if the form has no landlord fields, as with sale_simple. The test
 * looks up an entry for each key in `only` and would throw without one. Extra keys in `without` do
 * no harm, since they only filter.
 */
const listing = (market: 'sale' | 'rent', byLandlord = true): Sending => ({
  typed: community,
  readers: [
    {
      as: 'member',
      at: (id) => `/${market}/detail?id=${id}`,
      without: {
        "the broker's own card": 'xingming,phone',
        'the landlord is for brokers': LANDLORD,
        'the floor reads low, middle or high': 'szlc',
        'yes and no are said in words': 'can_register,can_split,kbfp,fire_filing',
        'the rows of a shared office show instead': 'office_publish_type',
      },
    },
    ...(byLandlord ? [{ as: 'agent', at: `/main/${market}/list`, only: LANDLORD } as const] : []),
  ],
})

/** Forms whose values are shown to users, with the pages that show them. `callers` names the users who send them. */
const sendings: Partial<Record<FormName, Sending>> = {
  view_appointment_sale: {
    readers: [
      { as: 'agent', at: '/main/appointment/list' },
      { as: 'member', at: '/main/apply/appointment', taps: ['二手房预约'] },
    ],
  },
  view_appointment_rent: {
    readers: [
      { as: 'agent', at: '/main/appointment/list', taps: ['出租预约'] },
      { as: 'member', at: '/main/apply/appointment', taps: ['出租预约'] },
    ],
  },
  view_appointment: {
    readers: [
      { as: 'adviser', at: '/main/appointment/list' },
      { as: 'member', at: '/main/apply/appointment' },
    ],
  },
  sale_appointment: {
    typed: { title: '滨江花园', object_id: 1 },
    readers: [{ as: 'agent', at: '/main/appointment/list' }],
  },
  rent_appointment: {
    typed: { title: '滨江花园', object_id: 1 },
    readers: [{ as: 'agent', at: '/main/appointment/list', taps: ['出租预约'] }],
  },
  houses_appointment: {
    typed: { title: '春风里', object_id: 1 },
    readers: [{ as: 'adviser', at: '/main/appointment/list' }],
  },
  view_intention: { readers: [{ as: 'adviser', at: '/main/intention/list' }] },
  view_activity: { readers: [{ as: 'adviser', at: '/main/activity/list' }] },
  view_groupbuy: {
    readers: [
      { as: 'company', at: '/main/groupbuy/enroll' },
      { as: 'member', at: '/main/apply/groupbuy', only: 'phone' },
    ],
  },
  view_red: {
    readers: [
      { as: 'company', at: '/main/red/enroll' },
      { as: 'member', at: '/main/apply/red', only: 'phone' },
    ],
  },
  view_special: { readers: [{ as: 'adviser', at: '/main/special/list' }] },
  view_topic_discounts: { typed: { agreement: true }, readers: [{ as: 'adviser', at: '/main/demand/houses' }] },
  houses_demand: { readers: [{ as: 'adviser', at: '/main/demand/houses' }] },
  saledemand: {
    typed: community,
    readers: [
      { as: 'agent', at: '/main/demand/brokersale' },
      { as: 'member', at: '/main/demand/sale', without: ownDemand },
    ],
  },
  rentdemand: {
    typed: community,
    readers: [
      { as: 'agent', at: '/main/demand/brokerrent' },
      { as: 'member', at: '/main/demand/rent', without: ownDemand },
    ],
  },
  saleentrust_hidden: { readers: [{ as: 'agent', at: '/main/entrust/sale', without: toOwner }] },
  rententrust_hidden: { readers: [{ as: 'agent', at: '/main/entrust/rent', without: toOwner }] },

  client: {
    typed: { object_type: 'sales', object_id: 1 },
    readers: [{ as: 'agent', at: (id) => `/main/crm/detail?id=${id}` }],
  },
  revisit: {
    about: { client_id: 1 },
    readers: [
      { as: 'agent', at: '/main/crm/detail?id=1', taps: ['跟进记录'] },
      { as: 'agent', at: '/main/crm/detail?id=1', taps: ['全部提醒'], only: 'date_next,content_next' },
    ],
  },
  client_demand: { readers: [{ as: 'agent', at: '/main/crm/detail?id=1' }] },
  sale_follow: followUp('sale', { appointment_id: 1 }),
  rent_follow: followUp('rent', { appointment_id: 2 }),
  houses_follow: followUp('houses', { appointment_id: 3 }, 'adviser'),
  brokersale_follow: followUp('brokersale', { demand_id: 1 }),
  brokerrent_follow: followUp('brokerrent', { demand_id: 2 }),

  view_client: {
    readers: [
      { as: 'agent', at: '/main/client/list' },
      { as: 'company', at: '/main/client/updateClient' },
    ],
  },
  house_client_look: {
    readers: [
      { as: 'agent', at: '/main/client/list' },
      { as: 'company', at: '/main/client/updateClient' },
    ],
  },
  house_client_no_check: { readers: [{ as: 'agent', at: '/main/client/list' }] },
  house_look_no_check: { readers: [{ as: 'agent', at: '/main/client/list' }] },
  chanteam_no_check: { readers: [{ as: 'agency', at: '/main/chanteam/checklist' }] },
  house_client_deal: {
    readers: [
      { as: 'company', at: '/main/distributionlog/list' },
      { as: 'agent', at: '/main/client/deal' },
    ],
  },
  house_commission: {
    readers: [
      { as: 'agent', at: '/main/commission/list' },
      { as: 'company', at: '/main/commission/checkCommission' },
    ],
  },

  companynews: {
    readers: [
      { as: 'member', at: (id) => `/shop/news/detail?id=${id}`, without: { 'the list has the picture': 'thumb' } },
      { as: 'member', at: `/shop/news/list?category=gongsidongtai&user_id=${accounts.agency.id}`, only: 'thumb' },
    ],
  },
  moment: { readers: [{ as: 'member', at: '/main/adviser/list' }] },
  moment_agent: {
    readers: [
      { as: 'member', at: `/shop/broker/detail?id=${agent.id}`, without: { 'the listing says it': 'object_type' } },
    ],
  },
  moment_adviser: shop('adviser', 'adviser'),
  subject_member: {
    typed: { object_type: 'sales', object: [{ id: 1, title: '滨江花园 通透四房 近小学' }], object_id: '1' },
    readers: [
      {
        as: 'member',
        at: (id) => `/sale/subject?id=${id}`,
        without: { 'the shared card carries them': 'share_icon,share_desc' },
      },
    ],
  },
  view_xiaoqu: { readers: [{ as: 'agent', at: '/main/xiaoqu', without: { [IN_ITS_FORM]: 'thumb' } }] },
  view_xiaoqu_community_door: {
    typed: community,
    readers: [
      {
        as: 'agent',
        at: '/main/xiaoqu',
        taps: ['[点击查看]'],
        without: { [IN_ITS_FORM]: 'zlhx,hxts,ratio,yimaojian,community_build,sort' },
      },
    ],
  },
  ask: {
    readers: [
      { as: 'agent', at: (id) => `/ask/detail?id=${id}` },
      { as: 'member', at: '/main/ask/ask', without: { "the question's own page has it": 'category' } },
    ],
  },
  view_answer: { readers: [{ as: 'member', at: `/ask/detail?id=${cases.question.unanswered}` }] },
  view_comment_broker: {
    readers: [
      { as: 'agent', at: '/main/comment/list', without: { [COUNTED]: 'tag' } },
      { as: 'member', at: '/main/apply/comment', without: { [COUNTED]: 'tag' } },
    ],
  },
  view_comment_adviser: { readers: [{ as: 'adviser', at: '/main/comment/list', without: { [COUNTED]: 'tag' } }] },
  view_comment_houses: {
    readers: [
      { as: 'adviser', at: '/main/comment/house', without: { [COUNTED]: 'tag' } },
      { as: 'member', at: '/main/apply/comment', taps: ['新房评论'], without: { [COUNTED]: 'tag' } },
    ],
  },
  comment_reply: { typed: { pid: 233 }, readers: [{ as: 'member', at: `/shop/comment/list?id=${agent.id}` }] },
  view_vote_user: { readers: [{ as: 'member', at: (id) => `/com/vote/detail?id=${id}` }] },
  vote_participant: { typed: { project_id: 7 }, readers: [{ as: 'member', at: '/com/vote/detail?id=1' }] },

  member_avatar: shop('broker', 'agent'),
  member_community: { ...shop('broker', 'agent'), typed: { main_community_title: '江畔雅苑', main_community: '2' } },
  member_cynx: shop('broker', 'agent'),
  member_dpgg: shop('broker', 'agent'),
  member_nickname: shop('broker', 'agent'),
  member_region: shop('broker', 'agent'),
  member_company: shop('company', 'agency'),
  member_service_time: shop('adviser', 'adviser'),

  sale: listing('sale'),
  sale_simple: listing('sale', false),
  sale_office: listing('sale'),
  sale_shop: listing('sale'),
  sale_plant: listing('sale'),
  sale_store: listing('sale'),
  sale_park: listing('sale'),
  sale_land: listing('sale'),
  rent: listing('rent'),
  rent_simple: listing('rent', false),
  rent_office: listing('rent'),
  rent_shop: listing('rent'),
  rent_plant: listing('rent'),
  rent_store: listing('rent'),
  rent_park: listing('rent'),
  rent_land: listing('rent'),
  transfer_shop: listing('rent'),
  transfer_park: listing('rent'),
  transfer_land: listing('rent'),
}

/** Types of fields without a text to look for. */
const WORDLESS = ['hidden', 'title', 'telcode', 'captcha', 'agreement', 'password', 'star', 'point', 'map', 'video']
const PICTURE = '/pictures/face/77.svg'
/** Pages may write a unit in another way than the form. */
const asOnPages = (text: string) => text.replaceAll('m²', '㎡').replaceAll('万元', '万')
/** The words of a page's markup: "暂无" is one, "3室2厅" are two. */
const wordsIn = (html: string) =>
  asOnPages(html)
    .replace(/<[^>]*>/g, ' ')
    .split(/[\s·|、，,：]+|(?<=\p{Script=Han})(?=\d)/u)

/** Whether the value is a URL, which pages open instead of showing it. */
const isAddress = ({ label = '', rules = [] }: FormField) =>
  label.endsWith('链接') || rules.includes('isUrl') || rules.includes('isIframe')

/**
 * One filled-in field: what is posted, and how to recognise it on a page. The two differ where
 * pages write a value in another way, such as a timestamp that is shown as a date.
 */
interface Entry {
  value: unknown
  /** The text that the page must show. */
  shown: RegExp | string
  /** It is an option's title, and may say little alone, such as "无". */
  isChoice?: boolean
}

/** Returns a value for a field and the text to look for. `at` is the field's position, which makes the value unique. */
function entryOf(field: FormField, at: number): Entry {
  // The order of the checks matters: a phone or identity number is recognised by its rule before
  // its type counts, and a floor gets a number even if its type is another.
  const { type, label = '', rules = [], max = 40, multiple, unit = '' } = field
  if (rules.includes('isTel') || type === 'phone') return { value: '13912345678', shown: '13912345678' }
  // Only the last four characters are looked for, so a page may mask the rest.
  if (rules.includes('isIdcard')) return { value: '11010519491231002X', shown: '002X' }
  if (type === 'image') return { value: multiple ? [{ thumb: PICTURE }] : PICTURE, shown: PICTURE }
  if (type === 'idate') {
    // Gives days 2 to 28, which exist in every month. Position 30 gives 30 % 27 + 2 = 5, so the
    // value is 5 March 2027, 15:20 local time, in seconds. The pattern then accepts 03-05 and
    // 3月5日, but neither 13-05 nor 3-51.
    const day = (at % 27) + 2
    return { value: new Date(2027, 2, day, 15, 20).getTime() / 1000, shown: new RegExp(`\\b0?3\\D0?${day}(?!\\d)`) }
  }
  if (type === 'number' || label.includes('楼层')) {
    // Reads `field.max` itself, because the default of 40 in `max` would cap the numbers. Without
    // a maximum, position 4 gives 1305; with a maximum of 99 it gives 99. A number field with the
    // unit m² is then looked for as 1305㎡.
    const value = String(Math.min(Number(field.max) || Infinity, 1301 + at))
    return { value, shown: type === 'number' ? value + asOnPages(unit) : value }
  }
  if (['radio', 'radiorelate', 'ajax', 'cascader', 'checkbox'].includes(type)) {
    // Takes the last option on offer. The form posts its value, in a list for a checkbox, while
    // the page is searched for its title.
    const chosen = offeredOptions(field, field.options).at(-1)
    const value = optionValue(field, chosen)
    return { value: type === 'checkbox' ? [value] : value, shown: asOnPages(chosen?.title ?? ''), isChoice: true }
  }
  // Fields with a maximum below 10 and names get a three-character name, such as 陆小夏 at position
  // 7, since 7 % 5 = 2. Others get a sentence with label and position: 标题 at 12 becomes
  // 标题里12号暗语的一句话.
  const text = max < 10 || /姓名|联系人/.test(label) ? `陆小${'满春夏秋冬'[at % 5]}` : `${label}里${at}号暗语的一句话`
  return { value: text, shown: text }
}

/**
 * A typed list is looked for by its titles, joined with commas, so its items need a `title`.
 */
const textOfTyped = (value: unknown) => (Array.isArray(value) ? value.map(({ title }) => title).join() : String(value))

type Office = ReturnType<typeof mountForms>

/** Fills in a form as its usual sender, and submits it. Resolves to the new record's id and the entries by field. */
async function send(office: Office, formName: FormName, { about, typed = {} }: Sending) {
  // A form that `callers` does not list is sent by the agent without defaults, and a visitor's
  // form is sent by a member. Below, `about` replaces `defaultData` as a whole and is not merged
  // with it.
  const { as = 'agent', defaultData, defaultOptions, record } = callers[formName] ?? {}
  await office.logIn(as === 'visitor' ? 'member' : as)
  const form = await office.open({
    formName,
    defaultData: about ?? defaultData,
    defaultOptions,
    record: record as { id: number },
  })
  const isLead = form.fields.some(({ type }) => type === 'telcode')
  const entries = new Map<string, Entry>()

  // Gives a field its value once. Skipping fields that have an entry lets the loop below repeat
  // and still end. A field that is not on show is skipped too, unless `typed` names it.
  function enter(field: FormField, at: number) {
    const { key = '', type } = field
    const drawn = form.field(key)
    if (entries.has(key) || !(drawn || key in typed)) return
    let entry: Entry | undefined
    // Comes before the check for wordless types, so that a hidden field or an agreement can still
    // be given a value. A radio's value need not be the title that a page shows, so its text is
    // not expected there.
    if (key in typed) entry = { value: typed[key], shown: drawn && type !== 'radio' ? textOfTyped(typed[key]) : '' }
    else if (!WORDLESS.includes(type) && !isAddress(field)) entry = entryOf(field, at)
    if (!entry) return
    // Use the sender's own phone number, because it needs no SMS code.
    if (isLead && key === 'phone') entry.value = entry.shown = useUsersStore().getUserinfoPhone
    form.form.updateBrotherValue(key, entry.value)
    entries.set(key, entry)
  }

  // Repeat it, because some values show more fields.
  for (let known = -1; known !== entries.size;) {
    // A pass that adds nothing ends the loop. If 8 fields are filled in first and 2 more then
    // appear, the size goes from 0 to 8, 10 and 10 in three passes. `settle` lets the form react
    // before the next pass looks for new fields.
    known = entries.size
    form.fields.forEach(enter)
    await settle()
  }
  // A later value can hide a field that was filled in earlier, and a typed key may have no field
  // on show. Pages need not show either, and `only` must not name them.
  for (const key of entries.keys()) if (!form.field(key)) entries.delete(key)

  const sent = await form.send()
  // Stops here if the form did not go out, with the office's messages in the failure text to help
  // find the cause.
  expect(form.events, JSON.stringify([office.messages(), sent])).toEqual(['send'])
  form.close()
  // The id is NaN when the answer has none. Readers with a fixed address do not notice, but an
  // `at` that is a function needs a real id.
  return { id: Number((form.answers[0]?.data as { id?: number } | undefined)?.id), entries }
}

test.for(Object.entries(sendings) as [FormName, Sending][])(
  'all values sent with the form %s are shown to their recipients',
  async ([formName, sending]) => {
    const office = mountForms()
    const { id, entries } = await send(office, formName, sending)
    // Gathers the misses of all readers, so that one run reports them together instead of stopping
    // at the first.
    const lost: string[] = []
    for (const { as, at, taps = [], only, without = {} } of sending.readers) {
      await office.logIn(as)
      const address = typeof at === 'string' ? at : at(id)
      const { text, html } = await office.see(address, ...taps)
      const excused = Object.values(without).join().split(',')
      // `only` wins: a reader that has it does not use `without`. Otherwise all entries are looked
      // for except the excused ones.
      const looked = only?.split(',') ?? [...entries.keys()].filter((key) => !excused.includes(key))
      const words = wordsIn(html)
      for (const key of looked) {
        const { shown, isChoice } = entries.get(key)!
        let found: boolean
        if (shown instanceof RegExp) found = shown.test(text)
        else if (isChoice && shown) {
          // Needs a whole word, so 暂无 does not count as the choice 无. Because a match is then
          // removed, two fields with the same title need it twice on the page.
          found = words.includes(shown)
          // The same word elsewhere belongs to another field. Labels cannot tell, because forms and pages differ in
          // them.
          if (found) words.splice(words.indexOf(shown), 1)
        } else found = asOnPages(text).includes(shown) || html.includes(shown)
        if (!found) lost.push(`${as} ${address} ${key}: ${shown}`)
      }
    }
    expect(lost, 'Show these values on the pages, or add their fields to `without` with the reason').toEqual([])
  },
)

/** Forms whose values are shown nowhere. The keys are the reasons. */
const unread = {
  'opens a session, or guards the account':
    'account_unbind bind_phone bind_phone_old bind_register bindphone check_tel forget_mailbox forget_tel ' +
    'login_pwd login_tel password_old password_phone register user_close',
  'sends what another form here sends':
    'view_game_appointment view_topic view_intention2 view_vote saleentrust rententrust view_groupbuy_pay ' +
    'view_red_pay view_special_pay client_item moment_agency moment_company',
  'the site itself reads it, outside the app':
    'view_online view_sale_report view_rent_report view_news view_group view_group_hidden ' +
    'auth_bank auth_idcard auth_license update_adviser update_agency update_agent update_company',
  'names a record, or asks, and says nothing of its own':
    'view_price_assess view_news_paper adviserapply invitation groupbuy_check red_check ' +
    'view_subscribe_community chanteam team_item onlinement',
  "only the writer's own forms and chats use it": 'house_template member_card_qr_code member_wechat_account',
  'the portal tells no broker of it': 'view_sale_bargain',
}

test('every form has pages that show its values, or a reason for having none', () => {
  // Names are split on single spaces, so a string that continues with + needs a space at its end,
  // or two names would fuse into one.
  const known = [...Object.keys(sendings), ...Object.values(unread).join(' ').split(' ')]
  const added = Object.keys(formFileMap).filter((name) => !name.startsWith('inherit_') && !known.includes(name))
  expect(added, 'Add these forms to `sendings`, or to `unread` with the reason').toEqual([])
})
