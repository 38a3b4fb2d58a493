import type { PatternRuleName } from '@/api/records/form'

/** Matches a masked mobile number: 138****0001. The server sends it to users who may not see the full number. */
export const maskedPhone = /^1[3-9]\d\*{4}\d{4}$/

/** The patterns that the fields of a form can refer to by name, each with its error message. */
export const validReg = {
  isEmail: { pattern: /^[\w.+-]+@[\w-]+(\.[\w-]+)*\.[a-z]{2,}$/i, message: '请输入正确的邮箱格式' },
  isTel: { pattern: /^1[3-9]\d(\d{4}|\*{4})\d{4}$/, message: '请输入正确的手机号码' },
  isUrl: { pattern: /^https?:\/\//, message: '请输入正确的链接' },
  isNumber: { pattern: /^\d*$/, message: '请输入正确的数字' },
  isEnglish: { pattern: /^[a-zA-Z]*$/, message: '请输入正确的英文字符' },
  isIdcard: {
    pattern: /^[1-9]\d{5}(18|19|20|3\d)\d{2}(0[1-9]|1[0-2])([0-2][1-9]|10|20|30|31)\d{3}[\dXx]$/,
    message: '请输入正确的身份证号码',
  },
  isUsername: { pattern: /^[a-zA-Z]\w{5,15}$/, message: '请输入以字母开头的6-16个数字、英文字符以及下划线' },
  isPassword: {
    pattern: /^(?=.*[A-Za-z])(?=.*\d)\S{6,16}$/,
    message: '请输入任意6-16位字符，且必须包含一个字母跟一个数字',
  },
  isIframe: {
    pattern: /^<iframe\b[^>]*><\/iframe>$/,
    message: '请输入正确的第三方分享代码，第三方分享代码为iframe包含的分享链接',
  },
} satisfies Record<PatternRuleName, { pattern: RegExp; message: string }>
