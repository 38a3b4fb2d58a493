import { intercept, plugInPhone } from './stand-in/phone'

export type Operation = (...args: never[]) => unknown

// Compared in place, so that the release build drops the stand-ins as dead code.
if (import.meta.env.VITE_STAND_INS === 'true') plugInPhone()

const fail = (reason: unknown) => Promise.reject(reason instanceof Error ? reason : new Error(String(reason)))

/**
 * Declares one of the phone's services. An operation that fails rejects with an error that says why.
 * In the demo every call passes `window.phone`, which lists it and may answer in the operation's place.
 */
export function service<T extends Record<string, Operation>>(serviceName: string, operations: T): T {
  const declared = Object.entries(operations).map(([name, real]) => {
    const operation = import.meta.env.VITE_STAND_INS === 'true' ? intercept(serviceName, name, real) : real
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
