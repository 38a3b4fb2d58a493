import type { Plugin } from 'vite'

/** No page can open without the site's settings, so the browser asks for them while it still fetches the script. */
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
