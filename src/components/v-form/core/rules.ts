import { showFailure } from '@/api'
import type { FormRule, RemoteRule } from '@/api/records/form'
import type { Params } from '@/api/types'
import { validReg } from '@/utils/valid-reg'
import { isEmpty, textOf } from './values'

/**
 * Why a value is invalid. A string is shown as a toast, an object as a dialog. If the object has a `path`, confirming
 * the dialog opens another page. The name `path` is misleading, because it contains the name of the page's route.
 */
export type Failure = string | { message: string; path?: string }

/** Validates a field's value. Returns why the value is invalid, or undefined if it is valid. */
export type Validator = (value: unknown) => Failure | undefined | Promise<Failure | undefined>

/** Searches the server for records that match the user's input, for example for an account with this phone number. */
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

/**
 * Returns a validator that searches the server for records with the typed value. The value is invalid if there is such
 * a record, for example a user with the same nickname. With `reverse`, the value is invalid if there is none.
 */
function remoteRule({ sql, reverse, path }: RemoteRule, lookup: Lookup): Validator {
  return async (value) => {
    const query = Object.fromEntries(
      Object.entries(sql.query ?? {}).map(([name, given]) => [
        name,
        /\[.+\]/.test(textOf(given)) ? textOf(value) : given,
      ]),
    )
    // If the request fails, show the error, but accept the value. The server validates it again when the form is
    // submitted.
    const answer = await lookup({ url: sql.url, query }).catch(showFailure)
    if (!answer) return
    const found = Array.isArray(answer.data) && answer.data.length > 0
    if (reverse) return found ? undefined : { message: sql.message, path }
    return found ? { message: sql.message } : undefined
  }
}

/** Converts the rules from a field's definition to validators. */
export function rules(list: readonly FormRule[] = [], lookup: Lookup): Validator[] {
  return list.map((rule) => {
    if (typeof rule === 'string') return namedRule(rule)
    if ('sql' in rule) return remoteRule(rule, lookup)
    return (value) => (rule.required && isEmpty(value) ? rule.message : undefined)
  })
}

/**
 * Runs the validators one after another until one fails. Resolves to this failure, or to undefined if the value is
 * valid.
 */
export async function firstFailure(validators: Validator[], value: unknown): Promise<Failure | undefined> {
  for (const validator of validators) {
    const failure = await validator(value)
    if (failure) return failure
  }
}
