import { existsSync } from 'node:fs'

/** Whether Debian's WebKit driver and a virtual screen for it are installed. */
export const hasWebKit = () => ['WebKitWebDriver', 'Xvfb'].every((name) => existsSync(`/usr/bin/${name}`))
