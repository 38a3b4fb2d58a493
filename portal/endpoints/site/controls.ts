import { accounts, CAPTCHA_TEXT, TEXTED_CODE, users } from '../../city/users'
import { required, validate, type Endpoints } from '../../core'
import { faults, release, type Fault } from '../../core/faults'
import { log } from '../../core/log'
import { expireTokens, firstToken, sessions } from '../../core/sessions'
import { changeSetting } from '../../settings'
import { hangUp, renewTokens } from '../chat/service'

const done = { status: 'success' }

/** The demo's controls, for people and for tests. */
export const controls: Endpoints = {
  'GET /demo/accounts': (db) =>
    Object.entries(accounts).flatMap(([name, { id }]) => {
      const user = users.find(db, id)
      if (!user) return []
      const { username, nickname, phone, password, account_type_key } = user
      return {
        name,
        id,
        username,
        nickname,
        phone,
        password,
        code: TEXTED_CODE,
        captcha: CAPTCHA_TEXT,
        account_type_key,
        token: firstToken(name),
      }
    }),

  'GET /demo/log': log,

  'POST /demo/fault'(context) {
    validate(context.body, { path: required('path') })
    const fault = context.body as unknown as Fault
    // `times: 0` ends all faults on the path.
    if (fault.times === 0) for (const earlier of faults(context)) if (earlier.path === fault.path) earlier.times = 0
    faults(context).unshift(fault)
    return done
  },

  'POST /demo/release'(context) {
    release(context, context.body.path)
    return done
  },

  'POST /demo/settings'(context) {
    for (const [key, value] of Object.entries(context.body)) changeSetting(context, key, value)
    return done
  },

  /** Expires all tokens. They are renewed when next used, or invalid with `{ renew: false }`. */
  'POST /demo/expire'(context) {
    if (context.body.renew === false) sessions(context).clear()
    else expireTokens(context)
    return done
  },

  /** Closes all chat connections. With `{ renew: true }`, the chat tokens expire, too. */
  'POST /demo/hang-up'(context) {
    if (context.body.renew) renewTokens(context)
    hangUp(context)
    return done
  },

  'POST /demo/reset'(db) {
    hangUp(db)
    db.memory.clear()
    return done
  },
}
