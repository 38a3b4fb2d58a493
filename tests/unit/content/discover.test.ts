/*
 * Checks two choices of the discover pages: which tabs appear in which order, and where an update
 * of a project leads. Both functions turn loosely typed server data into a result without any
 * state.
 */
import { expect, test } from 'vitest'
import { dynamicTarget } from '@/views/aspect/components/dynamic-target'
import { discoverTabs } from '@/views/aspect/components/tabs'

const ON = { news_switch: 1, asks_switch: '1', vr_switch: '1', video_switch: '0' }

// Switches may be numbers or strings, and "0" is off. Questions need their switch and existing
// questions. A sort of "0" moves 问答 to the front, whereas an empty one leaves the default
// position.
test.each([
  ['those that are switched on', ON, true, ['资讯', '问答', 'VR看房']],
  ['no questions while the site has none', { asks_switch: 1 }, false, []],
  [
    'a sort of "0" counts, an empty one does not',
    { ...ON, asks_sort: '0', vr_sort: '' },
    true,
    ['问答', '资讯', 'VR看房'],
  ],
  ['equal sorts keep their order', { ...ON, news_sort: '6', vr_title: '全景' }, true, ['问答', '资讯', '全景']],
])('the tabs: %s', (_name, settings, hasQuestions, titles) => {
  expect(discoverTabs(settings, hasQuestions).map(({ title }) => title)).toEqual(titles)
})

// The ids are all different to show which one is used: prices open house 3, a certificate opens
// object 2. News of another category and photos without an object have no target.
test.each([
  [
    'panos',
    { url: 'https://a.example' },
    { name: 'webviewWebview', query: { url: 'https://a.example' }, given: { title: '全景vr' } },
  ],
  ['house_prices', {}, { name: 'housesDetail', query: { id: 3 } }],
  ['videos', {}, { name: 'housesPhotoDetail', query: { id: 3, object_type: 'houses', type: 'video', photoid: 2 } }],
  ['house_news', { category: 'yushouzheng' }, { name: 'housesCertificateDetail', query: { id: 2 } }],
  ['house_news', { category: 'kaipan' }, undefined],
  ['photos', undefined, undefined],
])("the target of a project's update: %s %o", (object_type, object, target) => {
  expect(dynamicTarget({ id: 1, object_id: 2, house_id: 3, object_type, object })).toEqual(target)
})
