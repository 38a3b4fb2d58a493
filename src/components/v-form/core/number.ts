type Decimal = number | string | undefined

export function decimalsOf(decimal: Decimal): number {
  return Number(decimal ?? 2)
}

/** Returns the first number in a typed text, without further decimal places than the field allows. */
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
