import { showFailure } from '@/api'
import type { FormRule, RemoteRule } from '@/api/records/form'
import type { Params } from '@/api/types'
import { validReg } from '@/utils/valid-reg'
import { isEmpty, textOf } from './values'

/** A text is toasted; a record is shown in a modal, whose confirmation opens the route named `path`. */
export type Failure = string | { message: string; path?: string }

/** Answers what is wrong with a value, or nothing. */
export type Validator = (value: unknown) => Failure | undefined | Promise<Failure | undefined>

/** Asks the portal for the records that a remote rule looks for. */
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

/** Fails when the portal already knows the value or, reversed, when it does not. */
function remoteRule({ sql, reverse, path }: RemoteRule, lookup: Lookup): Validator {
  return async (value) => {
    const query = Object.fromEntries(
      Object.entries(sql.query ?? {}).map(([name, given]) => [
        name,
        /\[.+\]/.test(textOf(given)) ? textOf(value) : given,
      ]),
    )
    // The server checks again, so a search that fails need not hold the user up.
    const answer = await lookup({ url: sql.url, query }).catch(showFailure)
    if (!answer) return
    const found = Array.isArray(answer.data) && answer.data.length > 0
    if (reverse) return found ? undefined : { message: sql.message, path }
    return found ? { message: sql.message } : undefined
  }
}

/** Turns the rules of a field record into validators. */
export function rules(list: readonly FormRule[] = [], lookup: Lookup): Validator[] {
  return list.map((rule) => {
    if (typeof rule === 'string') return namedRule(rule)
    if ('sql' in rule) return remoteRule(rule, lookup)
    return (value) => (rule.required && isEmpty(value) ? rule.message : undefined)
  })
}

/** Runs validators one after the other and stops at the first that fails. */
export async function firstFailure(validators: Validator[], value: unknown): Promise<Failure | undefined> {
  for (const validator of validators) {
    const failure = await validator(value)
    if (failure) return failure
  }
}
