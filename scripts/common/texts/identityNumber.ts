import { DateUtils } from '#common/time/DateUtils'

/** Numbers of the first generation had no year of the century and no check character. */
const firstGeneration = /^[1-9]\d{7}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}$/

export function isIdentityNumber(text: string): boolean {
  if (text.length === 15) return firstGeneration.test(text)
  return DateUtils.validateIdNumber(text) && DateUtils.validateIDCardBirthday(text)
}
