/*
 * Checks the portal's sample data and its basic behaviour through requests alone. The groups for
 * lists, records and pictures only read, so each shares one portal among its tests. The group for
 * user actions writes, so each of its tests opens a new portal and compares what different
 * accounts see in it. Known ids come from `cases` and `accounts`, which ties these expectations to
 * that data.
 */
import { describe, expect, it } from 'vitest'
import type { CommentRecord, MomentRecord, QuestionRecord } from '@/api/records/content'
import type { HouseRecord } from '@/api/records/house'
import type { RentRecord, SaleRecord } from '@/api/records/listing'
import { cases } from '../../portal/city/cases'
import { commercialKeys } from '../../portal/city/listings'
import { accounts } from '../../portal/city/users'
import { optionsOf, type CategoryName } from '../../portal/settings/categories'
import { filters } from '../../portal/settings/filters'
import { openPortal } from '../support/portal'

describe('lists', () => {
  const portal = openPortal()
  // Only the total of the answer is used. An answer without one counts as 0, which the filter test
  // below does not accept as a narrowed list.
  const total = async (path: string, query: Record<string, unknown> = {}) =>
    (await portal.get(path, query)).meta?.total ?? 0

  it.each([
    ['housesList', 'houses/list'],
    ['saleList', 'sale/list'],
    ['rentList', 'rent/list'],
    ['saleXiaoquList', 'community/list'],
    ['housesDistributionList', 'distribution/list'],
    ['housesNewsList', 'news/list'],
    ['housesAskList', 'question/list'],
  ])('every filter of %s narrows %s and leaves something', async (route, path) => {
    const all = await total(path)
    // The symbol is part of the posted value, so entries without one are skipped.
    for (const { key, alias, symbol } of filters[route]?.items.filter(({ symbol }) => symbol) ?? []) {
      // For `area` and `line` one fixed option is tried, while the other filters try each of their
      // option keys. A value is sent as symbol, colon and option, under the filter's alias.
      const keys =
        key === 'area' ? ['1'] : key === 'line' ? ['12'] : optionsOf(key as CategoryName).map((option) => option.key)
      const totals = await Promise.all(keys.map((option) => total(path, { [alias]: `${symbol}:${option}` })))
      // One option is enough, but its total must lie strictly between 0 and the unfiltered total.
      // A filter that is ignored returns `all`, and one that matches nothing returns 0, so both
      // fail.
      expect(
        totals.some((found) => found > 0 && found < all),
        alias,
      ).toBe(true)
    }
  })

  it('holds more than a page for each commercial list', async () => {
    for (const { sales, rents } of Object.values(commercialKeys)) {
      expect(await total('sale/list', { cate_type: sales })).toBeGreaterThan(10)
      expect(await total('rent/list', { cate_type: rents, flow_type: 'flow_type_chuzu' })).toBeGreaterThan(10)
    }
    for (const cate_type of ['rent_shangpu', 'rent_tudi', 'rent_park'])
      expect(await total('rent/list', { cate_type, flow_type: 'flow_type_zhuanrang' })).toBeGreaterThan(10)
  })

  it('lists only what is on offer, the pinned first, and finds an agency by its brokers', async () => {
    // The large `p` lets the checks for absent listings look at far more than a first page.
    const { data } = await portal.get<SaleRecord[]>('sale/list', { p: 1000 })
    const ids = data.map(({ id }) => id)
    expect(ids[0]).toBe(cases.sale.complete)
    expect(ids).not.toContain(cases.sale.offShelf)
    expect(data.filter((listing) => listing.date_deal)).toEqual([])

    const ofAgency = await portal.get<SaleRecord[]>('sale/list', { company_id: accounts.agency.id, p: 1000 })
    // Comparing sets requires at least one row and no agency other than the one asked for, however
    // many listings its brokers have.
    expect(new Set(ofAgency.data.map(({ user }) => user?.agency_id))).toEqual(new Set([accounts.agency.id]))
  })
})

describe('records', () => {
  const portal = openPortal()
  // The key type forces an entry for each kind in `cases`, so a new kind does not compile until it
  // has a path here. Questions and their sheets aside, two kinds may share a path, as `answer` and
  // `review` do.
  const paths: Record<keyof typeof cases, string> = {
    ranking: 'rank',
    house: 'houses',
    floorPlan: 'houses/type',
    room: 'houses/room',
    distribution: 'distribution',
    selection: 'choose-room',
    community: 'community',
    school: 'around',
    shop: 'user',
    sheet: 'subject-page',
    sale: 'sale',
    rent: 'rent',
    news: 'news',
    question: 'question',
    answer: 'comment',
    review: 'comment',
    houseNews: 'houses/new',
    moment: 'moment',
    groupbuy: 'houses/groupbuy',
    redPacket: 'red-packet',
    tour: 'condo-tour',
    special: 'houses/special',
    vote: 'vote/project',
    topic: 'topic',
    draw: 'lottery',
    envelope: 'plugin/envelope',
  }

  it('exist for every case, except the deleted ones', async () => {
    for (const [kind, ids] of Object.entries(cases))
      for (const [name, id] of Object.entries(ids)) {
        // The path is completed with `/get`, so `house` becomes `houses/get`. A case named
        // `deleted` must give the message for a missing record, and any other name must return the
        // id that was asked for.
        const answer = await portal.get(`${paths[kind as keyof typeof cases]}/get`, { id })
        if (name === 'deleted') expect(answer.message).toContain('No query results for model')
        else expect(answer.data.id, `${kind}.${name}`).toBe(id)
      }
  })

  it('contain titles and joined records, but the landlord only for the publisher', async () => {
    const { data: home } = await portal.get<SaleRecord>('sale/get', { id: cases.sale.complete })
    expect(home).toMatchObject({ cate_type_title: '住宅', region_title: '滨江区', user: { agency_name: '安居经纪' } })
    expect(home.community?.houses_price).toHaveLength(8)
    // This request carries no account, so the field must be absent altogether and not merely
    // empty.
    expect(home).not.toHaveProperty('fd_phone')

    const { data: office } = await portal.get<RentRecord>('rent/get', { id: cases.rent.officeWithoutGrade })
    expect(office).toMatchObject({ shop_type: ['danchunxingxiezilou'], shop_type_title: [{ title: '单纯型写字楼' }] })

    const { data: project } = await portal.get<HouseRecord>('houses/get', { id: cases.house.oneSize })
    expect(project.min_mj).toBe(project.max_mj)

    const { data: question } = await portal.get<QuestionRecord>('question/get', { id: cases.question.bestByAdviser })
    expect(question.best_answer?.user_id).toBe(accounts.adviser.id)
    // The two answers have to differ, otherwise a page showing both would repeat one.
    expect(question.like_answers?.id).not.toBe(question.best_answer?.id)
  })
})

describe('what users do', () => {
  it('toggles a bookmark for its user alone', async () => {
    const portal = openPortal()
    // `member` and `portal` reach the same data, the first as a logged-in user and the second as a
    // visitor. The visitor's toggle is refused, and later the visitor still reads `false` while
    // the member reads `true`.
    const [member, id] = [portal.as('member'), cases.sale.complete]
    expect((await portal.post('bookmark/toggle', { type: 'sales', id })).status).toBe('error')
    expect((await member.post('bookmark/toggle', { type: 'sales', id })).message).toBe('收藏成功')
    expect((await member.get('sale/get', { id })).data.is_bookmark).toBe(true)
    expect((await portal.get('sale/get', { id })).data.is_bookmark).toBe(false)
    expect((await member.post('bookmark/toggle', { type: 'sales', id })).message).toBe('取消成功')
  })

  it('counts a like once', async () => {
    const member = openPortal().as('member')
    const id = cases.moment.video
    // The count is read before the first like, because the final check expects exactly one more
    // than this. The second like must fail and leave the number alone.
    const { likes = 0 } = (await member.get<MomentRecord>('moment/get', { id })).data
    await member.post('like/create', { type: 'adviser_trends', id })
    expect((await member.post('like/create', { type: 'adviser_trends', id })).status).toBe('error')
    expect((await member.get('moment/get', { id })).data).toMatchObject({ likes: likes + 1, auth_is_like: true })
  })

  it('shows a new comment to its author only', async () => {
    const portal = openPortal()
    const on = { object_type: 'news', object_id: cases.news.withoutThumb }
    await portal.as('member').post('comment/create', { ...on, content: '写得好' })
    // Matching against an array also fixes its length, so the author sees this one comment and no
    // other.
    expect((await portal.as('member').get<CommentRecord[]>('comment/list', on)).data).toMatchObject([
      { content: '写得好' },
    ])
    expect((await portal.get('comment/list', on)).data).toEqual([])
  })

  it('keeps the number of a personal listing for VIP members', async () => {
    const portal = openPortal()
    const listing = { object_type: 'sales', object_id: cases.sale.personal }
    const { phone } = (await portal.as('memberWithoutIm').get('user/profile')).data
    // The whole answer is searched as text, so the number would be found in any field, including
    // nested ones.
    expect(JSON.stringify(await portal.get('sale/get', { id: listing.object_id }))).not.toContain(phone)
    expect((await portal.as('memberWithoutVip').get('get-house-phone', listing)).message).toBe(
      '您还不是vip，暂无法查看',
    )

    // With this switch set to '0' the endpoint returns the publisher's real number in `secret_no`.
    // The change stays within this test's portal.
    await portal.post('/demo/settings', { 'secret_no.is_open_secret_no': '0' })
    expect((await portal.as('member').get('get-house-phone', listing)).data.secret_no).toBe(phone)
  })
})

describe('pictures', () => {
  const portal = openPortal()
  const svg = async (address: string) => (await portal.send(address)).text()

  it('renders a different picture for each number, always the same, in the requested size', async () => {
    // Two separate requests must give identical text, which rules out drawing with random values
    // or the current time.
    expect(await svg('/pictures/house/1.svg')).toBe(await svg('/pictures/house/1.svg'))
    expect(await svg('/pictures/house/1.svg')).not.toBe(await svg('/pictures/house/2.svg'))
    // The address ends in a suffix after a bar, and the height must still be read as 172.
    expect(await svg('/pictures/house/1.svg?w=248&h=172|watermark')).toContain('width="248" height="172"')
  })

  it('lets nothing from the address become markup', async () => {
    // The check looks for the start of a tag only, so an incomplete one would fail too.
    expect(await svg('/pictures/banner/1.svg?title=<script>&note="><script>')).not.toContain('<script')
    expect(await svg('/pictures/icon/home.svg?color="><script>')).not.toContain('<script')
    // `constructor` is a property that plain objects inherit, so looking up the kind by name must
    // not mistake it for a known kind of picture.
    expect((await portal.send('/pictures/constructor/1.svg')).status).toBe(404)
  })
})
