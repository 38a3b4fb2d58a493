import type { TourRow } from '../tour'

// oxfmt-ignore
export default [
  { route: 'webviewWebview', address: '/pages/webview?url={origin}/pictures/panorama/1.html', given: { title: '全景看房' }, shows: '全景看房' },
  { route: 'commonAgreementAgreement', address: '/com/agreement?key=page.user', shows: '一、服务内容' },
  { route: 'commonError404', address: '/com/error/404', shows: '你访问的页面出错了' },
] satisfies TourRow[]
