import QRCode from 'qrcode'
import { random, refuse, type Context, type Endpoints } from '../../core'
import { shares } from '../../office/shares'

function logShare(context: Context) {
  const { page_url, page_title = '', object_type, object_id } = context.body
  if (!page_url && !(object_type && object_id)) refuse('缺少分享对象')
  const shared = page_url
    ? { page_url: String(page_url), page_title: String(page_title) }
    : { object_type: String(object_type), object_id: Number(object_id) }
  const page_code = random(`share ${shares.all(context).length}`)
    .int(0x10000000, 0x7fffffff)
    .toString(16)
  return shares.insert(context, { ...shared, user_id: context.user?.id ?? 0, page_code })
}

/** Draws a QR code with the page's URL on this server, so that a phone in the same network can open it. */
async function drawCode({ url, query }: Context) {
  const link = `${url.origin}/${query.path ?? ''}`
  const picture = await QRCode.toBuffer(link, { margin: 1, scale: 12, color: { dark: '#101d37' } })
  return new Response(new Uint8Array(picture), {
    headers: { 'Content-Type': 'image/png', 'Access-Control-Allow-Origin': '*' },
  })
}

export const sharing: Endpoints = {
  'POST share/log/create': logShare,
  'GET qrcode'({ query: { path, mapp_type } }) {
    if (path === undefined) refuse('缺少页面路径')
    const qrcode_url = `/pictures/qrcode.png?${new URLSearchParams({ path })}`
    // The QR code of the official account is sent as an object.
    return { qrcode: mapp_type === 'official' ? { qrcode_url } : qrcode_url }
  },
  'GET /pictures/qrcode.png': drawCode,
}
