import { Capacitor } from '@capacitor/core'
import { intercept, plugInPhone } from './stand-in/phone'

export type Operation = (...args: never[]) => unknown

// The demo simulates the phone, except in tests that bring Capacitor's native bridge. Use `import.meta.env` here instead
// of a shared constant, so that the release build can remove the simulation as dead code.
const isSimulated = import.meta.env.VITE_STAND_INS === 'true' && !Capacitor.isNativePlatform()
if (isSimulated) plugInPhone()

const fail = (reason: unknown) => Promise.reject(reason instanceof Error ? reason : new Error(String(reason)))

/**
 * Defines a service of the phone, such as the clipboard. If an operation fails, the caller gets an `Error` with a
 * message for the user.
 */
export function service<T extends Record<string, Operation>>(serviceName: string, operations: T): T {
  const declared = Object.entries(operations).map(([name, real]) => {
    const operation = isSimulated ? intercept(serviceName, name, real) : real
    return [
      name,
      (...args: never[]) => {
        const result = operation(...args)
        return result instanceof Promise ? result.catch(fail) : result
      },
    ]
  })
  return Object.fromEntries(declared)
}
