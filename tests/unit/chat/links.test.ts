/*
 * Checks how link tags in a chat message become anchors, and how an article's stored link becomes
 * a page to open. Message cases run through withAnchors and then parseHtml, so they judge parsed
 * nodes and not the markup in between. The timing cases call withAnchors alone.
 */
import { expect, test } from 'vitest'
import { parseHtml } from '@/utils/html'
import { withAnchors } from '@/views/main/notice/components/link-tags'
import { articlePage } from '@/views/main/subscribe/components/columns'

/**
 * A tag naming webOnly vanishes with its title, as there is no mobile_url to lead to. The URL of
 * shops already has a query, so params must be joined to it with & and not with a second ?.
 */
const links = { list: { mobile_url: '/house/list' }, shops: { mobile_url: '/sale/list?kind=2' }, webOnly: {} }

/** Returns the content of a rendered message: texts, and links as [URL, title]. */
const drawn = (content: string) =>
  parseHtml(withAnchors(content, links)).map((node) =>
    node.node === 'text' ? node.text : [node.attr.href, ...node.nodes.map((child) => 'text' in child && child.text)],
  )

test.each([
  ['<link url="list" params="type:1,at:9:30" title="新房"/>', [['/house/list?type=1&at=9:30', '新房']]],
  [
    '看<link url=\'list\' title=\'新房 列表\' />吧<link url="webOnly" title="发票"/>',
    ['看', ['/house/list', '新房'], '吧'],
  ],
  ['<link url="shops" params="id:1" title="商铺"/>', [['/sale/list?kind=2&id=1', '商铺']]],
  ['<link url="https://example.com/?a=b=c" title="1+1=2"/>', [['https://example.com/?a=b=c', '1+1=2']]],
  ['<link url="/a><b>" title="<iframe>$&"/>', [['/a><b>', '<iframe>$&']]],
  ['<link url="javascript:alert(1)" title="点我"/>', [[undefined, '点我']]],
])('a message’s link: %s', (content, expected) => {
  expect(drawn(content)).toEqual(expected)
})

// One tag is closed but has no usable attribute, the other opens 40,000 times and never closes. A
// pattern that backtracks over such input grows quadratically and would miss the limit.
test.each([`<link ${'a'.repeat(60_000)}/>`, '<link'.repeat(40_000)])(
  'a message that was written to block the page is shown quickly: %.12s…',
  (content) => {
    const start = performance.now()
    withAnchors(content, links)
    expect(performance.now() - start).toBeLessThan(500)
  },
)

test.each([
  ['见 (https://a.cn/?x=1&amp;y=2) 全文', { name: 'webviewWebview', query: { url: 'https://a.cn/?x=1&y=2' } }],
  ['house/detail?id=1&sign=YQ==&next=/a?b', { path: '/house/detail', query: { id: '1', sign: 'YQ==', next: '/a?b' } }],
  ['/house/list', { path: '/house/list', query: {} }],
  ['', { name: 'mainSubscribeDetail', query: { id: 7 } }],
])('an article’s link: %s', (redirect_link, expected) => {
  expect(articlePage({ id: 7, title: '周报', redirect_link })).toMatchObject(expected)
})
