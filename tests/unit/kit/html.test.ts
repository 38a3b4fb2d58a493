/*
 * Checks what is kept of markup from the server, how it is turned into plain text, and which
 * addresses may be opened. `cleanHtml` drops whatever it does not know to be allowed, so most
 * cases pair a piece of markup with the little that should remain. Others make sure that ordinary
 * content comes through unchanged.
 */
import nodeConsole from 'node:console'
import { beforeAll, describe, expect, it, vi } from 'vitest'
import { cleanHtml, htmlToText, safeAddress } from '@/utils/html'

// Silence the errors of happy-dom, which tries to load frames of parsed documents, unlike a browser.
beforeAll(() => {
  vi.spyOn(nodeConsole, 'error').mockImplementation(() => {})
})

describe('markup from the server', () => {
  // Several cases depend on how browsers read disguised input: `&#9;` is a tab, which they ignore
  // inside an address, `u\72l` is an escaped `url`, and `&#45;` is a minus sign. The input named
  // `childNodes` would hide the form's own property of that name from code that walks the tree.
  it.each([
    ['a script', '<p>a<script>window.hit = 1</script>b</p>', '<p>ab</p>'],
    ['a style sheet and a drawing', '<style>*{color:red}</style><svg onload="x()"><a>b</a></svg>c', 'c'],
    ['an event attribute', '<img src="/a.png" onerror="x()">', '<img src="/a.png">'],
    ['a script link that names a web address', '<a href="javascript:x()//http://a.cn">b</a>', '<a>b</a>'],
    ['a disguised script link', '<a href=" jav&#9;ascript:x()">b</a>', '<a>b</a>'],
    ['a script frame', '<iframe src="javascript:x()//http://a.cn"></iframe>', ''],
    ['a frame with its own document', '<iframe srcdoc="<b>a</b>"></iframe>', ''],
    ['picture data anywhere but in a picture', '<a href="data:image/svg+xml,a">b</a>', '<a>b</a>'],
    ['a form', '<form><input name="childNodes"></form>a', 'a'],
    ['classes and ids of the app', '<p class="van-overlay" id="app">a</p>', '<p>a</p>'],
    [
      'styles that cover the page or load something',
      '<p style="position:fixed;margin:0 -99px;border:url(/a);COLOR: rgb(1, 2, 3) !important">a</p>',
      '<p style="color:rgb(1, 2, 3)">a</p>',
    ],
    [
      'styles in disguise',
      String.raw`<p style="background:image-set('/a' 1x);background:u\72l(/a);margin:&#45;9px;width:var(--a);color:red">a</p>`,
      '<p style="color:red">a</p>',
    ],
    ['a way out of an attribute', `<img src='/a"onerror="x()'>`, '<img src="/a&#34;onerror=&#34;x()">'],
    ['a way out of a text', '&lt;script&gt;', '&#60;script&#62;'],
  ])('loses %s', (_, markup, clean) => expect(cleanHtml(markup)).toBe(clean))

  it.each([
    '<p style="text-align:center"><strong>标题</strong><br><a href="https://a.cn/b">链接</a></p>',
    '<p style="background:#c00;color:#fff">白字</p>',
    '<img src="data:image/png;base64,AAAA">',
    '<button id="phone" data-value="object_type:houses,object_id:1">电话</button>',
  ])('keeps %s', (markup) => expect(cleanHtml(markup)).toBe(markup))

  // A `<` counts as markup only if it begins a known tag. Text without tags gets `<br>` for its
  // line breaks, while text that has them keeps the breaks as they are.
  it.each([
    ['满五<b区唯一\n单价<500元>', '满五&#60;b区唯一<br>单价&#60;500元&#62;'],
    ['<A>户型\r\n8&sup2;', '&#60;A&#62;户型<br>8²'],
    ['第一行\n<b>第二行</b>', '第一行\n<b>第二行</b>'],
  ])('takes only tags for markup: %j', (typed, markup) => expect(cleanHtml(typed)).toBe(markup))

  it('keeps the content of an unknown tag and finds the source of a video', () => {
    expect(cleanHtml('<font>a</font><video><source src="/a.mp4"></video>')).toBe('a<video src="/a.mp4"></video>')
  })

  // `constructor` guards the lookup of superscripts against names that objects inherit.
  it.each([
    ['元/m&sup2;', '元/m²'],
    ['m<sup>2</sup>', 'm²'],
    ['<sup>constructor</sup>', 'constructor'],
    ['<b>滨江</b>花园<script>x()</script>', '滨江花园'],
    [undefined, ''],
  ])('reads %s as plain text', (markup, text) => expect(htmlToText(markup)).toBe(text))

  // Browsers read a backslash as a slash and skip tabs, so both disguised forms lead to another
  // host and must come out as full addresses.
  it.each([
    ['/house/detail?id=1', '/house/detail?id=1'],
    ['//a.cn/b', 'https://a.cn/b'],
    ['/\\a.cn', 'https://a.cn'],
    ['/\t/a.cn', 'https://a.cn'],
    ['tel:10086', ''],
    ['a.png', ''],
  ])('takes the address %s as "%s"', (address, safe) => expect(safeAddress(address)).toBe(safe))
})
