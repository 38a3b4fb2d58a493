const twoDigits = (count: number) => String(count).padStart(2, '0')

/** Returns the figures of a countdown; "" for those that are not shown. */
export function timeLeft(milliseconds: number, showSecond: boolean) {
  const seconds = Math.floor(milliseconds / 1000)
  const hours = Math.floor(seconds / 3600)
  const days = Math.floor(hours / 24)
  return {
    day: days ? String(days) : '',
    hour: hours ? twoDigits(hours % 24) : '',
    minute: twoDigits(Math.floor(seconds / 60) % 60),
    second: !days || showSecond ? twoDigits(seconds % 60) : '',
  }
}
