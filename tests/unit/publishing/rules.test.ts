/*
 * Checks two rules of publishing: which form edits a listing, found from its category and kind of
 * deal, and which entries are offered to whom. An undefined member type stands for a visitor who
 * has not logged in.
 */
import { expect, it } from 'vitest'
import { markets } from '@/utils/market'
import { editFormOf } from '@/views/main/sale/components/kinds'
import { offeredEntries } from '@/views/pages/components/issue-entries'

// An unknown or missing category falls back to the plain form of its market. A transfer changes
// the form for rent_park but not for rent_plant.
it.each([
  ['sales', 'sale_tudi', undefined, 'sale_land'],
  ['sales', 'sale_bs', undefined, 'sale'],
  ['rents', undefined, undefined, 'rent'],
  ['rents', 'rent_park', 'flow_type_chuzu', 'rent_park'],
  ['rents', 'rent_park', 'flow_type_zhuanrang', 'transfer_park'],
  ['rents', 'rent_plant', 'flow_type_zhuanrang', 'rent_plant'],
] as const)('finds the form that edits a listing (%#)', (market, cate_type, flow_type, form) => {
  expect(editFormOf(markets[market], { cate_type, flow_type })).toBe(form)
})

// 'nologin' alone admits everybody, but beside 'agent' it does not let members in. An empty or
// missing group admits whoever is logged in.
it.each([
  [['nologin'], [undefined, 'member', 'agent']],
  [
    ['nologin', 'agent'],
    [undefined, 'agent'],
  ],
  [['agent'], ['agent']],
  [[], ['member', 'agent']],
  [undefined, ['member', 'agent']],
])('offers an entry of the group %j to %j', (group, admitted) => {
  const publish = { mainSaleShow_switch: '1', mainSaleShow_group: group }
  expect([undefined, 'member', 'agent'].filter((type) => offeredEntries(publish, {}, type).length)).toEqual(admitted)
})

// A switch may be 1 or '1'. Questions need the site's own switch as well.
it('offers only what is switched on, and questions only while the site has them', () => {
  const publish = { mainSaleShow_switch: '0', mainRentShow_switch: 1, housesAskAsk_switch: '1' }
  const labels = (ask: string) =>
    offeredEntries(publish, { 'control.ask_switch': ask }, 'member').map(({ label }) => label)
  expect([labels('1'), labels('0')]).toEqual([['租房', '提问'], ['租房']])
})
