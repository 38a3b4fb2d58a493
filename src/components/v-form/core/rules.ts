import { showFailure } from '@/api'
import type { FormRule, RemoteRule } from '@/api/records/form'
import type { Params } from '@/api/types'
import { validReg } from '@/utils/valid-reg'
import { isEmpty, textOf } from './values'

/** A text is shown as a toast, an object as a dialog. Confirming the dialog opens the route `path`. */
export type Failure = string | { message: string; path?: string }

/** Returns why a value is invalid, or undefined. */
export type Validator = (value: unknown) => Failure | undefined | Promise<Failure | undefined>

/** Requests the records for a remote rule. */
export type Lookup = (request: { url: string; query: Params }) => Promise<{ data?: unknown }>

const isPatternName = (name: string): name is keyof typeof validReg => Object.hasOwn(validReg, name)

function namedRule(name: string): Validator {
  return (value) => {
    if (isEmpty(value)) return
    if (name.includes('isLength')) {
      const least = Number(name.split('_')[1])
      return textOf(value).length < least ? { message: `长度不能小于${least}` } : undefined
    }
    if (isPatternName(name) && !validReg[name].pattern.test(textOf(value))) return { message: validReg[name].message }
  }
}

/** Fails if the portal already has the value or, with `reverse`, if it does not. */
function remoteRule({ sql, reverse, path }: RemoteRule, lookup: Lookup): Validator {
  return async (value) => {
    const query = Object.fromEntries(
      Object.entries(sql.query ?? {}).map(([name, given]) => [
        name,
        /\[.+\]/.test(textOf(given)) ? textOf(value) : given,
      ]),
    )
    // If the request fails, accept the value: the server validates it again.
    const answer = await lookup({ url: sql.url, query }).catch(showFailure)
    if (!answer) return
    const found = Array.isArray(answer.data) && answer.data.length > 0
    if (reverse) return found ? undefined : { message: sql.message, path }
    return found ? { message: sql.message } : undefined
  }
}

/** Converts a field's rules to validators. */
export function rules(list: readonly FormRule[] = [], lookup: Lookup): Validator[] {
  return list.map((rule) => {
    if (typeof rule === 'string') return namedRule(rule)
    if ('sql' in rule) return remoteRule(rule, lookup)
    return (value) => (rule.required && isEmpty(value) ? rule.message : undefined)
  })
}

/** Runs the validators in order. Resolves to the first failure, if any. */
export async function firstFailure(validators: Validator[], value: unknown): Promise<Failure | undefined> {
  for (const validator of validators) {
    const failure = await validator(value)
    if (failure) return failure
  }
}
