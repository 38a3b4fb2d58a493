import { api, showFailure } from '@/api'
import type { FormRule, RemoteRule } from '@/api/records/form'
import { validReg } from '@/utils/valid-reg'
import { isEmpty, textOf } from './values'

/** Why a value is invalid: a text for a toast, or a dialog. Confirming the dialog opens the page `route`, if any. */
export type Failure = string | { message: string; route?: string }

/** Returns why a value is invalid, or undefined if it is valid. */
export type Validator = (value: unknown) => Failure | undefined | Promise<Failure | undefined>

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
 * Returns a validator that refuses values that already exist on the server, such as the nickname of another user. With
 * `mustExist`, it refuses values that do not exist there.
 */
function remoteRule({ sql, reverse: mustExist = false, path }: RemoteRule): Validator {
  return async (value) => {
    const fill = (given: string | number) => (/\[.+\]/.test(textOf(given)) ? textOf(value) : given)
    const query = Object.fromEntries(Object.entries(sql.query ?? {}).map(([name, given]) => [name, fill(given)]))
    // If the request fails, accept the value, because the server validates it again when the form is submitted.
    const answer = await api.getFormModelsData({ url: sql.url, query }).catch(showFailure)
    if (!answer) return
    const isFound = Array.isArray(answer.data) && answer.data.length > 0
    const isValid = isFound === mustExist
    return isValid ? undefined : { message: sql.message, route: path }
  }
}

/** Converts the rules from a field's definition to validators. */
export function rules(list: readonly FormRule[] = []): Validator[] {
  return list.map((rule) => {
    if (typeof rule === 'string') return namedRule(rule)
    if ('sql' in rule) return remoteRule(rule)
    return (value) => (rule.required && isEmpty(value) ? rule.message : undefined)
  })
}

/** Runs the validators one after another until one fails. */
export async function firstFailure(validators: Validator[], value: unknown): Promise<Failure | undefined> {
  for (const validator of validators) {
    const failure = await validator(value)
    if (failure) return failure
  }
}
