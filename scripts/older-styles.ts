import { readFileSync } from 'node:fs'
import type { Declaration, Plugin } from 'postcss'

/** The accent colour. */
const brand = /--brand: (.+);/.exec(readFileSync(new URL('../src/styles/tokens.css', import.meta.url), 'utf8'))![1]!

/** The line height of the app's texts, for rules without one of their own: see `src/styles/base.css`. */
const USUAL_LINE_HEIGHT = '1.45'

const NEW_UNITS = /([\d.]+)(lh|dvh)\b/g

/**
 * Rewrites styles for web views from Chrome 88 on. Mixed colours get the value of the accent colour, so that the build
 * can calculate them. The units `lh` and `dvh`, of Chrome 109, get a fallback.
 */
export const olderStyles: Plugin = {
  postcssPlugin: 'older-styles',
  OnceExit(root, { AtRule }) {
    root.walkDecls((declaration) => {
      if (declaration.value.includes('color-mix('))
        declaration.value = declaration.value.replaceAll('var(--brand)', brand)
    })
    root.walkRules((rule) => {
      const declarations = rule.nodes.filter((node): node is Declaration => node.type === 'decl')
      const newer = declarations.filter(({ value }) => value.search(NEW_UNITS) >= 0)
      if (!newer.length) return
      const lineHeight = declarations.findLast(({ prop }) => prop === 'line-height')?.value ?? USUAL_LINE_HEIGHT
      // A line height without a unit is relative to the font size. `old-web-view.ts` sets `--text-zoom`.
      const line = `${/[a-z]$/.test(lineHeight) ? '' : '1em * '}${lineHeight} * var(--text-zoom)`
      const fallback = newer.map((declaration) =>
        declaration.clone({
          value: declaration.value.replace(NEW_UNITS, (_, count, unit) =>
            unit === 'dvh' ? `${count}vh` : `calc(${count} * ${line})`,
          ),
        }),
      )
      rule.after(
        new AtRule({ name: 'supports', params: 'not (height: 1lh)', nodes: [rule.clone({ nodes: fallback })] }),
      )
    })
  },
}
