export interface Dice {
  /** A whole number, both ends included. */
  int(min: number, max: number): number
  pick<T>(choices: readonly T[]): T
  /** Several different choices, in their order. */
  some<T>(choices: readonly T[], count: number): T[]
  chance(probability: number): boolean
}

/** Chance that is the same at every start: one seed, one sequence. */
export function dice(seed: string): Dice {
  let state = 2166136261
  for (const character of seed) state = Math.imul(state ^ character.charCodeAt(0), 16777619)

  function next() {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), state | 1)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  const int = (min: number, max: number) => min + Math.floor(next() * (max - min + 1))

  return {
    int,
    pick: (choices) => choices[int(0, choices.length - 1)]!,
    some(choices, count) {
      const kept = [...choices]
      while (kept.length > count) kept.splice(int(0, kept.length - 1), 1)
      return kept
    },
    chance: (probability) => next() < probability,
  }
}
