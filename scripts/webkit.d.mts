/** Whether the tour can be walked in WebKit too; `scripts/prepare.mjs --browser` sees to it where it can. */
export function hasWebKit(): boolean
