let asked = 0
const standing = new WeakMap<object, number>()

/** Call it when a thing is read again. It gives what tells, with the answer there, that nothing newer stands. */
export function inOrder(thing: object): () => boolean {
  const mark = ++asked
  return () => mark > (standing.get(thing) ?? 0) && !!standing.set(thing, mark)
}
