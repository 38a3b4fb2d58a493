/** Ends a command that was called with wrong arguments. */
export function refuse(reason: string): never {
  console.error(reason)
  process.exit(1)
}
