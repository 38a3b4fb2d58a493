/** The facts about a certificate, for its card and its page. */
import type { HouseRecord } from '@/api/records/house'
import type { HouseNewsRecord } from '@/api/records/house-news'
import type { PresaleFigures } from '@/api/records/market'
import { formatTime, webPage, type Fact } from '@/utils'
import { SQM } from '@/utils/presenters'

export const approvalDay = ({ cert_checked_date }: HouseNewsRecord) => formatTime(cert_checked_date, 'y-m-d')

/**
 * Shared by both lists. The card spreads it to add an icon, while the page uses it as it stands.
 */
const salesTable: Fact<HouseNewsRecord> = {
  label: '网上销控表',
  // A fixed prompt, because the record holds only the address, which goes into the link.
  value: () => '点击查询',
  when: ({ source }) => source,
  link: ({ source }) => webPage(source, '网上销控表'),
}

export const cardFacts: Fact<HouseNewsRecord>[] = [
  {
    label: '预售证号',
    value: 'title',
    // A `house_id` that is missing, empty, 0 or "0" fails the Number test, so the title has no
    // link. With "12" it opens the detail page by the certificate's own id.
    link: ({ id, house_id }) => (Number(house_id) ? { name: 'housesCertificateDetail', query: { id } } : undefined),
    // Repeats the link's condition, so that the icon appears only on a title that can be opened.
    // Change both together.
    icon: ({ house_id }) => (Number(house_id) ? 'icongengduo_666' : undefined),
  },
  { label: '项目名称', value: 'project_name', optional: true },
  { label: '开发公司', value: ({ house }) => house?.house_developer, optional: true },
  { label: '获批日期', value: approvalDay, optional: true },
  { label: '预售范围', value: 'presell_range', optional: true },
  { ...salesTable, icon: 'icongengduo_666' },
]

export const pageFacts: Fact<HouseNewsRecord & { project?: HouseRecord }>[] = [
  {
    label: '楼盘名称',
    // `project` is optional, so the rows that read it yield undefined without one, while the
    // others still come from the certificate.
    value: ({ project }) => project?.title,
    // Here the query takes `house_id`, since the target is the project and not the certificate.
    link: ({ house_id }) => (Number(house_id) ? { name: 'housesDetail', query: { id: house_id } } : undefined),
  },
  { label: '预售证号', value: 'title' },
  { label: '备案名称', value: ({ project }) => project?.title_alias },
  { label: '项目名称', value: 'project_name' },
  { label: '开发公司', value: ({ project }) => project?.house_developer },
  { label: '批准日期', value: approvalDay },
  { label: '关联楼栋', value: 'build_title' },
  { label: '建筑面积', value: 'jz_mj', unit: SQM },
  { label: '预售套数', value: 'ys_ts', unit: '套' },
  { label: '住宅面积', value: 'zz_mj', unit: SQM },
  { label: '住宅套数', value: 'zz_ts', unit: '套' },
  { label: '非住宅面积', value: 'fzz_mj', unit: SQM },
  { label: '非住宅套数', value: 'fzz_ts', unit: '套' },
  { label: '预售范围', value: 'presell_range' },
  salesTable,
]

/** Returns a summary of a month's certificates, as a text to copy. */
export function briefOf(
  site: string,
  month: string,
  issued: number,
  { area, count, zzts, fzzts }: PresaleFigures = {},
) {
  // Missing figures count as 0, also when the whole argument is left out: 预售总套数0套，其中住宅0套，非住宅0套。
  // The default does not cover null, which would throw in the destructuring.
  const units = `预售总套数${count || 0}套，其中住宅${zzts || 0}套，非住宅${fzzts || 0}套。`
  return `${site}简报：${month}月份${site}商品房预售许可证共核发${issued}个，预售总面积${area || 0}${SQM}，${units}`
}
