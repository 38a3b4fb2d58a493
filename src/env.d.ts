/** What `.env.example` lists, and whether the build has the demo's stand-ins. */
interface ImportMetaEnv {
  VITE_BASE_URL?: string
  VITE_PC_BASE_URL?: string
  VITE_MOBILE_BASE_URL?: string
  VITE_MAP_BASE_URL?: string
  VITE_MAP_TILE_URL?: string
  VITE_TASK_CIPHER_IV?: string
  VITE_STAND_INS?: string
}

/** A name that is not in that list does not compile. */
interface ViteTypeOptions {
  strictImportMetaEnv: true
}

declare module '@vant/touch-emulator'

// The build without chat rooms. The types that lie beside it import files that are not there.
declare module '@yxim/nim-web-sdk/dist/SDK/NIM_Web_NIM.js' {
  export { default } from '@yxim/nim-web-sdk/dist/types/nim'
}
