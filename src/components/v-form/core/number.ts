type Decimal = number | string | undefined

/** How many decimals a number field takes. */
export function decimalsOf(decimal: Decimal): number {
  return Number(decimal ?? 2)
}

/** The first number in a typed text, cut after the allowed decimals. A `signed` one may begin with "-". */
export function filterNumber(typed: string, decimal: Decimal, signed = false): string {
  const places = decimalsOf(decimal)
  // A point is also typed first, or on a Chinese keyboard. What is pasted may be in wide signs, its thousands set apart.
  const plain = typed
    .normalize('NFKC')
    .replace(/[,\s]/g, '')
    .replace('。', '.')
    .replace(/^\./, places ? '0.' : '')
  const digits = plain.match(places ? `\\d+(\\.\\d{0,${places}})?` : '\\d+')?.[0] ?? ''
  return signed && typed.startsWith('-') ? `-${digits}` : digits
}
