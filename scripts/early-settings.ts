import type { Plugin } from 'vite'

/** Preloads the site's settings in parallel with the script, because every page needs them. */
export function earlySettings(): Plugin {
  let href: string

  return {
    name: 'early-settings',
    configResolved({ env }) {
      href = `${(env.VITE_PC_BASE_URL ?? '').replace(/\/+$/, '')}/system_setting.json`
    },
    transformIndexHtml: () => [
      { tag: 'link', attrs: { rel: 'preload', as: 'fetch', crossorigin: true, href }, injectTo: 'head' },
    ],
  }
}
