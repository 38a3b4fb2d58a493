type Decimal = number | string | undefined

/** Returns how many decimal places a number field allows. The default is 2. */
export function decimalsOf(decimal: Decimal): number {
  return Number(decimal ?? 2)
}

/**
 * Returns the first number in a typed text, without decimal places that the field does not allow. Keeps a minus sign at
 * the start only if `signed` is true.
 */
export function filterNumber(typed: string, decimal: Decimal, signed = false): string {
  const places = decimalsOf(decimal)
  // Accept ".5", full-width digits such as "１２", and pasted numbers with thousands separators such as "1,200". Also
  // accept "3。5", because a Chinese keyboard may type "。" instead of a decimal point.
  const plain = typed
    .normalize('NFKC')
    .replace(/[,\s]/g, '')
    .replace('。', '.')
    .replace(/^\./, places ? '0.' : '')
  const digits = plain.match(places ? `\\d+(\\.\\d{0,${places}})?` : '\\d+')?.[0] ?? ''
  return signed && typed.startsWith('-') ? `-${digits}` : digits
}
