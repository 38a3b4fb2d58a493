import { readFileSync, writeFileSync } from 'node:fs'
import manifest from '../../package.json' with { type: 'json' }

export const version = manifest.version

/** The version as a number, for the stores and the portal's version check: 3.5.0 is 30500. */
export const versionCode = version.split('.').reduce((code, part) => code * 100 + Number(part), 0)

export function edit(path: string, change: (text: string) => string) {
  writeFileSync(path, change(readFileSync(path, 'utf8')))
}

/** Adds an entry before the last `closingTag`, unless the text contains `mark`. So it keeps manual changes. */
export function addOnce(text: string, closingTag: string, entry: string, mark = entry): string {
  if (text.includes(mark)) return text
  const end = text.lastIndexOf(closingTag)
  return `${text.slice(0, end)}    ${entry}\n${text.slice(end)}`
}
