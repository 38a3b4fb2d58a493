/*
 * Puts labelled screenshots into a temporary page as a grid and saves a picture of that grid as
 * one file.
 */
import type { Browser } from 'playwright-core'

export interface Shot {
  label: string
  picture: Buffer
}

/**
 * Labels become markup, so "<" turns into "&#60;" and cannot begin a tag.
 */
const escaped = (text: string) => text.replace(/[&<]/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** Saves one picture with several labelled screenshots side by side, in their original size. */
export async function drawSheet(browser: Browser, shots: Shot[], columns: number, path: string) {
  const figures = shots.map(
    ({ label, picture }) =>
      `<figure><figcaption>${escaped(label)}</figcaption><img src="data:image/png;base64,${picture.toString('base64')}"></figure>`,
  )
  // The images are embedded as data URLs, so the page loads nothing from outside.
  const page = await browser.newPage()
  await page.setContent(`
    <style>
      main { display: inline-grid; grid: auto-flow / repeat(${Math.min(columns, shots.length)}, auto); gap: 8px 16px; padding: 4px 16px 16px; background: #333 }
      figure { width: min-content; margin: 0 }
      figcaption { contain: inline-size; overflow: hidden; color: #fff; font: 14px/28px sans-serif; white-space: pre; text-overflow: ellipsis }
      img { display: block }
    </style>
    <main>${figures.join('')}</main>`)
  // `main` is an inline grid, as wide as its content, so the picture has no empty margin beside
  // it.
  await page.locator('main').screenshot({ path })
  await page.close()
}
