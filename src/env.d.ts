declare module '@vant/touch-emulator'

// The build without chat rooms. The types that lie beside it import files that are not there.
declare module '@yxim/nim-web-sdk/dist/SDK/NIM_Web_NIM.js' {
  export { default } from '@yxim/nim-web-sdk/dist/types/nim'
}
