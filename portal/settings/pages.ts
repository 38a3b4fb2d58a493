/*
 * Holds the site's name, its phone number and its longer texts, and wraps the latter in HTML when
 * the module loads. `chapters` puts a heading before each text and leaves the paragraph to
 * `paragraphs`; the disclaimers stay plain text.
 */
import { CITY } from './places'

export const SITE_NAME = `${CITY}房产`
/**
 * The spaces are for reading. The page for top promotions removes them to get "4008006688".
 */
export const SERVICE_PHONE = '400 800 6688'

/**
 * Texts go in unescaped, so a "<" or "&" in them counts as HTML.
 */
const paragraphs = (...texts: string[]) => texts.map((text) => `<p>${text}</p>`).join('')
/**
 * Chapters appear in the order written, which holds as long as no title is a bare integer.
 */
const chapters = (texts: Record<string, string>) =>
  Object.entries(texts)
    .map(([title, text]) => `<h3>${title}</h3>${paragraphs(text)}`)
    .join('')

/** The group "page": the site's own texts. */
export const pages = {
  about: paragraphs(
    `${SITE_NAME}是${CITY}本地的房产信息平台，提供新房、二手房、租房和商业地产信息。`,
    '我们逐套核验房源，如实记录价格变化，让每一次找房都更省心。',
  ),
  contact: paragraphs(
    `客服电话：${SERVICE_PHONE}（9:00-18:00）`,
    '商务合作：hello@example.com',
    `地址：${CITY}市城中区广场路18号`,
  ),
  user: chapters({
    '一、服务内容': `${SITE_NAME}为用户提供房产信息的发布、查询与咨询服务，不参与用户之间的交易。`,
    '二、账号使用': '请妥善保管账号和密码。通过账号发布的内容，视为账号持有人本人发布。',
    '三、信息发布': '发布的房源应当真实、合法、有效。经核实为虚假的信息，平台有权下架。',
  }),
  privacy: chapters({
    '一、我们收集的信息': '注册和预约看房时，我们会收集你的手机号和称呼；经你同意后，会使用位置、相机和相册。',
    '二、信息的使用': '这些信息只用于你所请求的服务。预约看房时，联系方式只提供给对应的经纪人或置业顾问。',
    '三、你的权利': '你可以随时在个人资料中查看、更正个人信息，或在设置中注销账号。',
  }),
  house_disclaimer: '楼盘信息由开发商提供或来自公开资料，仅供参考，请以售楼处公示及政府部门备案为准。',
  source_disclaimer: '房源信息由发布人提供，其真实性、合法性由发布人负责。交易前请核验产权，切勿提前支付任何费用。',
  community_disclaimer: '小区资料及均价根据公开信息和在售房源整理，仅供参考。',
  news_disclaimer: '本文仅代表作者观点，不构成购房或投资建议。',
  groupbuy_disclaimer: '团购优惠以开发商现场公示为准，名额有限，报满即止。',
  special_disclaimer: '特价房每人限订一套，请在预约后三日内到售楼处确认，逾期视为放弃。',
  kft_notice: '看房团免费参加。请携带身份证，提前十分钟到达集合地点；行程如有变动，将以短信通知。',
}
