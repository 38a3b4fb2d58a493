/** Which rows of a long list are worth drawing. */

interface RowWindow {
  first: number
  /** The first row that is no longer drawn. */
  end: number
  /** The room of the rows left out, in pixels. */
  above: number
  below: number
}

/** The rows that reach into the stretch between `from` and `to`, both measured from the list's top. */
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
