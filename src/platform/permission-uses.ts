/** What the app uses each permission for, as texts for the user. iPhones show them in their own question. */
export const PERMISSION_USES = {
  camera: '用于拍摄房源照片、视频、头像和证件，以及在聊天中发送照片',
  microphone: '用于发送语音消息，以及在拍摄房源视频时录制声音',
  location: '用于在地图上显示您所在的位置，以及在报备带看时记录该位置',
}
