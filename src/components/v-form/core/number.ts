type Decimal = number | string | undefined

export function decimalsOf(decimal: Decimal): number {
  return Number(decimal ?? 2)
}

/** Returns the first number in a typed text, with no more decimal places than the field allows. */
export function filterNumber(typed: string, decimal: Decimal, signed = false): string {
  const places = decimalsOf(decimal)
  const plain = typed
    // Convert full-width digits such as "１２".
    .normalize('NFKC')
    .replace(/[,\s]/g, '')
    // A Chinese keyboard may type "。" instead of a decimal point.
    .replace('。', '.')
    .replace(/^\./, places ? '0.' : '')
  const digits = plain.match(places ? `\\d+(\\.\\d{0,${places}})?` : '\\d+')?.[0] ?? ''
  return signed && plain.startsWith('-') ? `-${digits}` : digits
}
