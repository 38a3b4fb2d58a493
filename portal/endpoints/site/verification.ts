/*
 * Issues picture captchas and answers requests for an SMS code. Drawing a captcha registers its
 * key as open, and the code route spends that key when it checks the answer. The set of open keys
 * is the only state, and it is exported together with the check for use by other handlers.
 */
import { CAPTCHA_TEXT } from '../../city/users'
import { isPhone, oneOf, random, refuse, reply, required, state, validate, type Db, type Endpoints } from '../../core'
import { setting } from '../../settings'

/** The keys of the captchas that nobody has tried to solve yet. */
export const openCaptchas = state(() => new Set<string>())

/** Whether `captcha` is the text of the picture `captcha_key`. Each picture can only be tried once. */
export const solvesCaptcha = (db: Db, { captcha, captcha_key }: Record<string, unknown>) =>
  openCaptchas(db).delete(String(captcha_key)) && captcha === CAPTCHA_TEXT

/**
 * The key seeds the dice for colours, positions and the stroke, while the text is the same for
 * every key.
 */
function drawCaptcha(key: string): string {
  const dice = random(key)
  const ink = () => `hsl(${dice.int(0, 359)} 55% 40%)`
  // Digits are centred 27 units apart, at 20, 47, 74 and 101. A fifth would be at 128, outside the
  // width of 120, so a longer text needs a wider picture.
  const digits = Array.from(CAPTCHA_TEXT, (digit, at) => {
    const place = `translate(${20 + at * 27} ${dice.int(25, 30)}) rotate(${dice.int(-18, 18)})`
    return `<text transform="${place}" fill="${ink()}">${digit}</text>`
  })
  const stroke = `<path d="M0 ${dice.int(8, 28)}Q60 ${dice.int(-10, 46)} 120 ${dice.int(8, 28)}" fill="none" stroke="${ink()}"/>`
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="120" height="36" viewBox="0 0 120 36" font-family="sans-serif" font-size="26" font-weight="700" text-anchor="middle"><rect width="120" height="36" fill="#eef1f6"/>${stroke}${digits.join('')}</svg>`
  // `btoa` throws on characters beyond Latin-1, so the text must not contain any.
  return `data:image/svg+xml;base64,${btoa(svg)}`
}

/** Captchas and SMS codes. */
export const verification: Endpoints = {
  'GET captcha'(db) {
    const key = crypto.randomUUID()
    // The key must be registered here, because `solvesCaptcha` accepts only keys that it can
    // delete from this set.
    openCaptchas(db).add(key)
    return { captcha: { key, img: drawCaptcha(key) } }
  },

  'GET send-verify-code'(context) {
    const { query } = context
    // Runs before the captcha check, so that a mistyped phone number does not use up the captcha.
    validate(query, { phone: required('手机号', isPhone), type: required('类型', oneOf('login', 'register', 'close')) })
    const asksCaptcha = Number(setting(context, 'control.mobile_secondary_verify')) === 1
    // A captcha that is sent is checked even if the setting does not ask for one, and a wrong
    // answer then refuses the request.
    if ((asksCaptcha || query.captcha) && !solvesCaptcha(context, query)) refuse('图形验证码错误')
    return reply({ message: '发送成功' })
  },
}
