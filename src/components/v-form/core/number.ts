type Decimal = number | string | undefined

/** Returns how many decimals a number field allows. */
export function decimalsOf(decimal: Decimal): number {
  return Number(decimal ?? 2)
}

/** Returns the first number in a text, with the allowed decimals. With `signed` it may be negative. */
export function filterNumber(typed: string, decimal: Decimal, signed = false): string {
  const places = decimalsOf(decimal)
  // Accept a leading decimal point, full-width characters, and thousands separators in pasted text.
  const plain = typed
    .normalize('NFKC')
    .replace(/[,\s]/g, '')
    .replace('。', '.')
    .replace(/^\./, places ? '0.' : '')
  const digits = plain.match(places ? `\\d+(\\.\\d{0,${places}})?` : '\\d+')?.[0] ?? ''
  return signed && typed.startsWith('-') ? `-${digits}` : digits
}
