/** The settings group "top". */
export type TopSettings = Record<string, string | undefined>

export interface Item {
  thumb?: string
  title?: string
  tips?: string
}

/** Combines the numbered settings of one kind into items. Their texts have the title and the tips on separate lines. */
export function itemsOf(settings: TopSettings, kind: 'top_info_' | 'top_ys_'): Item[] {
  const byNumber: Item[] = []
  for (const [key, value] of Object.entries(settings)) {
    const digit = /\d/.exec(key)?.[0]
    if (!key.includes(kind) || !digit) continue
    const [title, tips = ''] = String(value ?? '').split(/\r?\n/)
    byNumber[+digit] = { ...byNumber[+digit], ...(key.includes('_image') ? { thumb: value } : { title, tips }) }
  }
  return byNumber.filter(({ title }) => title)
}
