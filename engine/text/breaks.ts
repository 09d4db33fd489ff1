// Where a line may end.
const pauses = '，。、；：？！）》」』】〕〉”’…—～·,;:?!)\\]}'
const afterPause = new RegExp(`^[ ${pauses}]$`)
const neverFirst = new RegExp(`^[ ${pauses}％%.\\p{M}\\p{Cf}]$`, 'u')
const bracket = /^[（《「『【〔〈“‘([{]$/
/** 第 belongs to the number after it. */
const neverLast = /^[第\u200d]$/
const inWord = /^[\p{Script=Latin}\p{Script=Cyrillic}\p{Script=Greek}\p{N}'_+\-#@&/=$.,:]$/u
const digit = /^\p{Nd}$/u
const inNumber = /^[\p{Nd}+-]$/u
const han = /^\p{Script=Han}$/u

/** Not in a word of letters, and not between a number and what it counts. */
export function mayPart(before: string, next: string): boolean {
  if (neverFirst.test(next) || neverLast.test(before) || bracket.test(before)) return false
  return digit.test(before) ? !inWord.test(next) && !han.test(next) : !(inWord.test(before) && inWord.test(next))
}

/** After a pause, and before a bracket or a number: in short texts that reads better than anywhere else. */
export const partsPhrases = (before: string, next: string): boolean =>
  mayPart(before, next) && (afterPause.test(before) || bracket.test(next) || inNumber.test(next))
