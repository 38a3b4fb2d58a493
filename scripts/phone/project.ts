import { readFileSync, writeFileSync } from 'node:fs'
import manifest from '../../package.json' with { type: 'json' }

export const version = manifest.version

/** The number that the stores and the portal's version check compare: 3.5.0 is 30500. */
export const versionCode = version.split('.').reduce((code, part) => code * 100 + Number(part), 0)

export function edit(path: string, change: (text: string) => string) {
  writeFileSync(path, change(readFileSync(path, 'utf8')))
}

/** Puts an entry before the last `closingTag` unless the text holds `mark`, so that changes made by hand survive. */
export function addOnce(text: string, closingTag: string, entry: string, mark = entry): string {
  if (text.includes(mark)) return text
  const end = text.lastIndexOf(closingTag)
  return `${text.slice(0, end)}    ${entry}\n${text.slice(end)}`
}
