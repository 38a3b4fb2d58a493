/** The section "fragment". The demo's pictures carry no watermark. */
export const fragments = {
  imageResizeParam: '?w={width}&h={height}',
  filesystemDriver: 'local',
  imageWatermarkParam: '',
  wechatOfficialQR: { qrcode: '/pictures/qrcode.png?path=/' },
  switch: {
    login: { 'wechat.app': 1 },
    payment: { 'wechat.app': 1, 'alipay.app': 1 },
  },
}
