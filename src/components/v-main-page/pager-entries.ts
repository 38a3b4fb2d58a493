/** Returns the first page, the current one with its neighbours and the last, with a gap for omitted pages. */
export function pagerEntries(current: number, last: number, total: number): (number | 'gap')[] {
  if (total < 1) return []
  const entries: (number | 'gap')[] = [1]
  if (current - 1 > 2) entries.push('gap')
  if (current - 1 >= 2) entries.push(current - 1)
  if (current !== 1 && current !== last) entries.push(current)
  if (last - current >= 2) entries.push(current + 1)
  if (last - current > 2) entries.push('gap')
  if (last > 1) entries.push(last)
  return entries
}
