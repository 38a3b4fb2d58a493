/** The rows of a long list that are rendered. */

interface RowWindow {
  first: number
  /** The index after the last rendered row. */
  end: number
  /** The height of the omitted rows, in pixels. */
  above: number
  below: number
}

/** Returns the rows that overlap the range between `from` and `to`, in pixels from the list's top. */
export function rowWindow(count: number, heightOf: (row: number) => number, from: number, to: number): RowWindow {
  const window = { first: 0, end: 0, above: 0, below: 0 }
  for (let row = 0, top = 0; row < count; row++) {
    const height = heightOf(row)
    if (top >= to) window.below += height
    else window.end = row + 1
    top += height
    if (top <= from) Object.assign(window, { first: row + 1, above: top })
  }
  return window
}
