/*
 * Supplies two pieces of article markup and a helper that shows markup on a news page. One sample
 * holds the elements of an ordinary article, the other holds markup that tries to run a script or
 * to spill over the page around it. The helper changes the news answer before it opens the page,
 * because the page's own request has to meet the changed content.
 */
import { cases } from '../../../portal/city/cases'
import type { App, OpenOptions } from '../../support/app'
import { answerChanged } from '../../support/form'

/**
 * The target is packed into one attribute as key:value pairs, so 'houses' and 1 become
 * "object_type:houses,object_id:1". The ids repeat within an article, so an id alone does not find
 * a single button.
 */
const button = (id: string, type: string, objectId: number, text: string) =>
  `<button id="${id}" data-value="object_type:${type},object_id:${objectId}">${text}</button>`

export const article = `
  <h2>滨江新盘入市，<em>均价</em>保持平稳</h2>
  <p style="text-indent:2em">本月全市新房成交<strong>2316</strong> <span style="color:#dd2222">套</span>，主力户型为
    89m&sup2; 三房。详见<a href="/sale/list?from=article">站内报道</a>与<a href="https://example.com/a?b=1">官方公告</a>。</p>
  <p>${button('phone', 'houses', 1, '致电售楼处')}${button('phone', 'sales', 999999, '致电业主')}
    ${button('form', 'sales', 1, '我要看房')}${button('form', 'communities', 3, '关注小区')}${button('form', 'tudis', 1, '土地快讯')}</p>
  <p style="text-align:center"><img src="/pictures/house/3.svg" alt="外景"></p>
  <blockquote>改善型需求仍是市场主力。</blockquote>
  <ul><li>近地铁</li><li>人车分流</li></ul>
  <table><tr><th>区域</th><th>套数</th><th>均价</th></tr><tr><td>滨江区</td><td>612</td><td>24135元/m&sup2;</td></tr>
    <tr><td colspan="3">数据截至月底</td></tr></table>
  <p><img src="/pictures/room/3.svg" alt="客厅"></p>
  <video src="/pictures/video/1.webm" width="1000"></video>
  <iframe src="/pictures/panorama/1.html" width="690" height="388"></iframe>
  <audio src="/pictures/video/1.webm"></audio>`

/**
 * Marks the outermost window, so a script that runs inside a frame leaves the same trace as one in
 * the page.
 */
const run = 'top.trapped=true'
/**
 * The inputs named localName and childNodes hide the form element's own properties of those names
 * from code that walks the tree.
 */
export const traps = `
  <p>开头</p><script>${run}</script><img src="/missing.png" onerror="${run}">
  <p onclick="${run}"><a href="javascript:${run}//http://a.cn">陷阱链接</a></p>
  <iframe src="javascript:${run}//http://a.cn"></iframe><iframe srcdoc="<img src=x onerror=${run}>"></iframe>
  <svg onload="${run}"></svg><math><mtext><table><mglyph><style><img src=x onerror="${run}"></style></table></math>
  <form><input name="localName"><input name="childNodes"></form><p style="position:fixed;inset:0">结尾</p>`

/** Opens an article with this markup as its content. */
export async function openArticle(app: App, content: string, options?: OpenOptions) {
  const id = cases.news.aboutRenting
  await answerChanged(app, `news/get?id=${id}`, { content, is_watermark: 0 })
  await app.open(`/news/detail?id=${id}`, options)
}
