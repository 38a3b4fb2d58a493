type Decimal = number | string | undefined

export function decimalsOf(decimal: Decimal): number {
  return Number(decimal ?? 2)
}

/** Converts full-width digits such as "１２", and "。", which a Chinese keyboard may type instead of a decimal point. */
export const toPlainDigits = (typed: string) => typed.normalize('NFKC').replace('。', '.')

/** Returns the first number in a typed text, with no more decimal places than the field allows. */
export function filterNumber(typed: string, decimal: Decimal, signed = false): string {
  const places = decimalsOf(decimal)
  const plain = toPlainDigits(typed)
    .replace(/[,\s]/g, '')
    .replace(/^\./, places ? '0.' : '')
  const digits = plain.match(places ? `\\d+(\\.\\d{0,${places}})?` : '\\d+')?.[0] ?? ''
  return signed && plain.startsWith('-') ? `-${digits}` : digits
}
