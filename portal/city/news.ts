/** Articles and buying guides. */
import type { NewsRecord } from '@/api/records/content'
import { hoursAgo, random, table } from '../core'
import { ARTICLE_TEXTS, articleHtml, GUIDE_TEXTS } from './article-texts'
import { cases, withCases } from './cases'
import { gallery, panorama, picture, video } from './sketching'

type Headline = [category: string, title: string, abstract: string]

const HEADLINES: Headline[] = [
  ['bendiloushi', '澜江楼市月报：改善户型走俏，滨江区成交领跑', '三房、四房占到成交的六成，滨江区连续三个月居首。'],
  ['zhengce', '公积金贷款额度上调，这几类家庭最受益', '多子女家庭和首次置业的年轻人，可贷额度都有提高。'],
  ['loupandongtai', '春风里5号楼取得预售许可，本周六开放样板间', '本次加推的是楼王位置，主力户型为三房和四房。'],
  ['ershouzixun', '二手房“带押过户”怎么办？一文说清流程', '不必先还清贷款，买卖双方最快三个工作日办完。'],
  ['bendiloushi', '实探云栖湖：环湖绿道贯通，三个新盘同期亮相', '我们沿湖走了一圈，把配套和工地进度都拍了下来。'],
  ['tudi', '高新区两宗宅地成交，将配建九年制学校', '两宗地均紧邻科技城站，容积率不超过2.0。'],
  ['bendiloushi', '地铁3号线首段隧道贯通，沿线小区有哪些', '线路连接青山区与临港新区，全程约四十分钟。'],
  ['daogou', '总价200万，在澜江能买到什么样的房子', '从城中的两房到青山区的四房，我们列了一张清单。'],
  ['loupandongtai', '澜江壹号主体封顶，园林示范区即将开放', '外立面施工已经开始，预计如期交付。'],
  ['bendiloushi', '鼓楼片区老旧小区改造启动，加装电梯42部', '改造涉及十二个小区，同步更新管网和停车位。'],
  ['daogou', '小三房还是大两房？先想清楚这四件事', '家庭人口、居住年限、收纳和转手，缺一不可。'],
  ['zhengce', '换房退税政策延续，申请材料有这些', '卖房后一年内再买房，可以申请退还个人所得税。'],
  ['tudi', '明年供地计划公布：住宅用地向地铁沿线集中', '全年计划供应二十六宗，过半位于站点八百米内。'],
  ['zufangzixun', '租房市场进入淡季，一居室租金小幅回落', '软件园和学府路一带可选的房源明显增多。'],
  ['daogou', '奥体板块四盘对比：价格、户型与交付时间', '同一板块，单价相差近三千元，差别在哪里。'],
  ['loupandongtai', '湖畔澜庭公布户型图，开盘时间临近', '全部为一梯两户的洋房，价格尚未公布。'],
  ['bendiloushi', '滨江公园二期开放，新增三公里亲水步道', '周边多个小区步行十分钟即可入园。'],
  ['zhengce', '新学年学区划分公示，三所小学范围微调', '公示期为七天，家长可以通过教育部门反馈意见。'],
  ['daogou', '看二手房别只看装修，这些细节更要紧', '渗水、隔音和公共区域，最能看出房子的底子。'],
  ['tudi', '临港新区挂牌三宗工业用地', '重点引进装备制造和冷链物流企业。'],
  ['bendiloushi', '写字楼空置率连降两季，科技企业成租赁主力', '三百平方米以内的精装单元最受欢迎。'],
  ['daogou', '现房与期房怎么选？把账算给你看', '价差之外，还要算上等待期间的房租和利息。'],
  ['bendiloushi', '市民广场商圈再添新地标，明年五月开业', '项目与地铁站直接连通，设有屋顶花园。'],
  ['zhengce', '物业服务评价结果出炉，十个小区获评五星', '评价涵盖保洁、绿化、维修和业主满意度。'],
]

const GUIDES: Headline[] = [
  ['liucheng', '第一次买房：从看房到拿证的八个步骤', '把流程走一遍，心里就有底了。'],
  ['daikuan', '等额本息和等额本金，哪种更适合你', '月供压力与利息总额，需要权衡。'],
  ['liucheng', '签购房合同前，务必核对这六项', '面积、交付标准和违约责任都要写清楚。'],
  ['liucheng', '收房验房清单：带上它就够了', '空鼓、门窗、水电，一项一项来。'],
  ['daikuan', '买二手房要交哪些税费', '契税、个税和增值税各有各的算法。'],
  ['zufang', '租房避坑指南：押金、维修与退租', '先看产权证明，再签合同。'],
]

function article(id: number, [category, title, abstract]: Headline, seed: number, text?: string): NewsRecord {
  const dice = random(`article ${seed}`)
  const published = hoursAgo(id * 17 - dice.int(0, 12))
  return {
    id,
    category,
    title,
    abstract,
    thumb: picture(category === 'tudi' ? 'land' : dice.pick(['news', 'news', 'house', 'room']), seed),
    tujis: [],
    author: dice.pick(['楼市观察', '本站编辑', '澜江房产']),
    publish_at: published,
    created_at: published,
    clicks: dice.int(300, 9000),
    likes: dice.int(0, 80),
    source: id % 2 ? '澜江日报' : '',
    is_watermark: 0,
    content: articleHtml(text ?? abstract, seed),
  }
}

const button = (id: 'phone' | 'form', type: string, objectId: number, words: string) =>
  `<p><span id="${id}" data-value="object_type:${type},object_id:${objectId}">${words}</span></p>`

const RICH_TEXT = [
  articleHtml(ARTICLE_TEXTS[0] ?? '', 300),
  '<h2>本月概览</h2>',
  '<p>全市成交<strong>2316套</strong>，<span style="color:#dd2222">环比上涨3.2%</span>。三房、四房占到六成。</p>',
  `<p><img src="${picture('news', 301)}" alt="成交走势"></p>`,
  '<h3>各区成交</h3>',
  '<table><tr><th>区域</th><th>套数</th><th>均价</th></tr><tr><td>滨江区</td><td>682</td><td>24800元/m&sup2;</td></tr>',
  '<tr><td>城中区</td><td>415</td><td>22300元/m&sup2;</td></tr><tr><td>高新区</td><td>508</td><td>18900元/m&sup2;</td></tr></table>',
  '<h3>实地看房</h3>',
  `<p><img src="${picture('house', cases.house.complete)}" alt="春风里"></p>`,
  `<video src="${video(301)}"></video>`,
  `<iframe src="${panorama(301)}" width="690" height="388"></iframe>`,
  `<ul><li><a href="/house/detail?id=${cases.house.complete}">查看春风里</a></li>`,
  '<li><a href="https://example.com/report">阅读完整报告</a></li><li><a href="tel:4000000000">致电编辑部</a></li></ul>',
  button('phone', 'houses', cases.house.complete, '致电售楼处'),
  button('form', 'houses', cases.house.complete, '预约看新房'),
  button('phone', 'sales', cases.sale.complete, '咨询二手房'),
  button('form', 'sales', cases.sale.complete, '预约看二手房'),
  button('phone', 'rents', cases.rent.complete, '咨询出租房'),
  button('form', 'rents', cases.rent.complete, '预约看出租房'),
  button('phone', 'sales', cases.sale.deleted, '咨询上月特价房'),
  button('form', 'communities', cases.community.rising, '订阅滨江花园'),
  button('form', 'tudis', 1, '订阅土地数据'),
].join('')

const TRAPS = [
  '<p>这篇文章不应运行任何脚本。</p>',
  '<script>window.trapped = "script"</script>',
  `<img src="/pictures/missing/0.svg" onerror="window.trapped = 'onerror'">`,
  `<p onclick="window.trapped = 'onclick'">带事件的段落</p>`,
  `<a href="javascript:window.trapped = 'link'//http://example.com">伪装的链接</a>`,
  `<iframe src="javascript:parent.trapped = 'frame'//http://example.com"></iframe>`,
].join('')

export const news = table<NewsRecord>('News', () =>
  withCases(
    [
      ...HEADLINES.map((headline, index) => article(index + 1, headline, 300 + index, ARTICLE_TEXTS[index])),
      article(cases.news.traps, ['bendiloushi', '富文本安全检查', ''], 399),
    ],
    cases.news,
    {
      richText: { content: RICH_TEXT },
      neverPublished: { publish_at: '0000-00-00 00:00:00' },
      withoutThumb: { thumb: '' },
      severalPictures: { tujis: gallery('villa', 301, 3) },
      traps: { content: TRAPS },
    },
  ),
)

export const guides = table<NewsRecord>('Guide', () =>
  GUIDES.map((headline, index) => article(index + 1, headline, 400 + index, GUIDE_TEXTS[index])),
)
