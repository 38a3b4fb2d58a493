/** Creates a random number generator. Seed it per record ("sale 12"), so that a record always gets the same values. */
export function random(seed: string | number) {
  let value = [...String(seed)].reduce((hash, letter) => Math.imul(hash ^ letter.charCodeAt(0), 16777619), 2166136261)

  /** Returns a number from 0 to 1, without 1 itself. */
  function next() {
    value = (value + 0x6d2b79f5) | 0
    let mixed = Math.imul(value ^ (value >>> 15), value | 1)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  /** Returns an integer from `min` to `max`, including both. */
  const int = (min: number, max: number) => min + Math.floor(next() * (max - min + 1))

  return {
    next,
    int,
    chance: (share: number) => next() < share,
    pick: <T>(items: readonly T[]) => items[int(0, items.length - 1)] as T,
    /** Returns `count` different items. */
    some<T>(items: readonly T[], count: number): T[] {
      const rest = [...items]
      return times(count, () => rest.splice(int(0, rest.length - 1), 1)).flat()
    },
  }
}

export type Random = ReturnType<typeof random>

/** Calls `make` with the numbers from 1 to `count`, and returns the results as a list. */
export const times = <T>(count: number, make: (number: number) => T) =>
  Array.from({ length: count }, (_, index) => make(index + 1))
