/*
 * Fills templates, writes numbers as Chinese numerals or shortened amounts, converts bytes to and
 * from Base64, and measures, cuts and checks names. The methods are static and pass plain values
 * along; the one piece of changing state is the Base64 table in lookup, built on first use. Words
 * come from words_ch, partly under keys built from a number. Lengths are counted in three ways
 * here: code units, display width, and characters as people see them, found with the clusters
 * pattern.
 */
import { word, words_ch } from './words_ch'

const narrow = (code: number) => code <= 128

/** Anything that a text may be filled with. */
export type FormatValue = string | number | bigint | boolean | null | undefined

/**
 * The pieces are strings for the RegExp constructor, hence the doubled backslashes. Without the u
 * flag a pattern sees code units, so characters beyond U+FFFF are spelled as surrogate pairs.
 */
const mark = '[\\u0300-\\u036f\\ufe20-\\ufe2f\\u20d0-\\u20ff]'
const tone = '\\ud83c[\\udffb-\\udfff]'
const flag = '(?:\\ud83c[\\udde6-\\uddff]){2}'
const pair = '[\\ud800-\\udbff][\\udc00-\\udfff]'
const unit = '[^\\ud800-\\udfff]'
const suffix = `[\\ufe0e\\ufe0f]?(?:${mark}|${tone})?`
const tail = `${suffix}(?:\\u200d(?:${unit}|${flag}|${pair})${suffix})*`
/**
 * The lone surrogate comes last, after the pairs, so that whole pairs stay together. As some
 * alternative takes any code unit, joining the matches gives back the text.
 */
const base = `(?:${unit}${mark}?|${mark}|${flag}|${pair}|[\\ud800-\\udfff])`
const clusters = new RegExp(`${tone}(?=${tone})|${base}${tail}`, 'g')
/**
 * There is no g flag here, because test would then carry lastIndex over to the next call.
 */
const needsClusters = new RegExp(`[\\u200d\\ud800-\\udfff\\ufe0e\\ufe0f]|${mark}`)

export class StringUtils {
  static readonly chars = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/'
  static lookup: Uint8Array | undefined

  /** Fills "{0}" and up with the values, or with the elements of a single list. Later values also fill earlier ones. */
  static Format(text: string | null | undefined, ...values: (FormatValue | readonly FormatValue[])[]): string {
    if (!text) return ''
    const list = values.length === 1 && Array.isArray(values[0]) ? (values[0] as FormatValue[]) : values
    // The replacement is a function so that "$" in a value has no special meaning. Placeholders
    // without a value stay, and null is written as "null".
    return list.reduce<string>((filled, value, i) => filled.replaceAll(`{${i}}`, () => String(value)), text)
  }

  static fiterNull(text: string): string {
    return text.replaceAll('null', '')
  }

  static lettersAndDigits(text: string): string {
    return text.replace(/[^A-Za-z0-9]/g, '')
  }

  static padLeft(text: string, pad: string, length: number): string {
    let padded = text
    // An empty pad would never end the loop. A longer one may overshoot: padding "7" with "ab" to
    // 4 gives "abab7".
    while (pad && padded.length < length) padded = pad + padded
    return padded
  }

  static padRight(text: string, pad: string, length: number): string {
    let padded = text
    while (pad && padded.length < length) padded += pad
    return padded
  }

  static replace(text: string, pattern: string, replacement: string): string {
    return text.replace(new RegExp(pattern, 'gm'), replacement)
  }

  // Chinese numerals

  /** 1 to 10; other numbers have no numeral. */
  static digitToChinese(n: number): string {
    // The numerals for 1 to 10 lie under the keys StringUtils5 to StringUtils14.
    return n >= 1 && n <= 10 ? (word(`StringUtils${n + 4}`) ?? '') : ''
  }

  /** 1 to 99; larger numbers stay digits. */
  static digitNumToChinese(n: number): string {
    if (n >= 100) return String(n)
    if (n <= 10) return StringUtils.digitToChinese(n)
    // 21 gives tens 2 and so 二, 十 and 一. A single ten has no digit before it, so 11 is 十一, and in
    // 20 the rest of 0 adds nothing.
    const tens = Math.floor(n / 10)
    return (
      (tens > 1 ? StringUtils.digitToChinese(tens) : '') +
      words_ch.StringUtils14 +
      StringUtils.digitToChinese(n - tens * 10)
    )
  }

  static ChineseToDigit(text: string): number {
    if (text === words_ch.StringUtils24) return 0
    for (let n = 1; n < 10; n++) if (StringUtils.digitToChinese(n) === text) return n
    return -1
  }

  static MultipleToChinese(n: number): string {
    if (n === 1) return words_ch.StringUtils25
    return n === 2 ? words_ch.StringUtils26 : StringUtils.digitToChinese(n)
  }

  // Bytes

  static ArrayBufferToString(buffer: ArrayBuffer): string {
    let text = ''
    for (const byte of new Uint8Array(buffer)) text += String.fromCharCode(byte)
    return text
  }

  static StringToArrayBuffer(text: string): ArrayBuffer {
    // Only the low byte of a code is kept: 神 (U+795E) becomes 0x5E. A text survives the way there
    // and back only with codes up to 255.
    return Uint8Array.from({ length: text.length }, (_, i) => text.charCodeAt(i)).buffer
  }

  static initLookup(): Uint8Array {
    if (StringUtils.lookup) return StringUtils.lookup
    const lookup = new Uint8Array(256)
    for (let i = 0; i < StringUtils.chars.length; i++) lookup[StringUtils.chars.charCodeAt(i)] = i
    return (StringUtils.lookup = lookup)
  }

  static Base64ToArrayBuffer(base64: string | null | undefined): ArrayBuffer | null {
    if (!base64) return null
    const lookup = StringUtils.initLookup()
    const text = base64.replace(/[\r\n]/g, '')
    const padding = text.endsWith('==') ? 2 : text.endsWith('=') ? 1 : 0
    // "TQ==" gives 4 * 0.75 - 2 = 1 byte. The loop still writes three per group, and writes past
    // the end of a typed array are dropped.
    const bytes = new Uint8Array(Math.trunc(text.length * 0.75 - padding))
    // "=" and other characters outside the alphabet read as 0 from the table; an index past the
    // end finds nothing and takes the 0 here.
    const six = (i: number) => lookup[text.charCodeAt(i)] ?? 0
    for (let i = 0, to = 0; i < text.length; i += 4) {
      // "TWFu" is 19, 22, 5 and 46, joined to 0x4D616E. The byte array keeps the low eight bits of
      // each shift: 0x4D, 0x61, 0x6E.
      const group = (six(i) << 18) | (six(i + 1) << 12) | (six(i + 2) << 6) | six(i + 3)
      bytes[to++] = group >> 16
      bytes[to++] = group >> 8
      bytes[to++] = group
    }
    return bytes.buffer
  }

  static ArrayBufferToBase64(buffer: ArrayBuffer | null | undefined): string {
    if (!buffer) return ''
    const bytes = new Uint8Array(buffer)
    let text = ''
    for (let i = 0; i < bytes.length; i += 3) {
      const group = (bytes[i]! << 16) | ((bytes[i + 1] ?? 0) << 8) | (bytes[i + 2] ?? 0)
      for (const shift of [18, 12, 6, 0]) text += StringUtils.chars[(group >> shift) & 63]
    }
    const missing = (3 - (bytes.length % 3)) % 3
    // "M" is first written as "TQAA"; with 2 bytes missing, the last two characters give way to
    // "==".
    return text.slice(0, text.length - missing) + '='.repeat(missing)
  }

  // Amounts

  private static amount(n: number | null | undefined, write: (quotient: number) => string): string {
    if (!n) return '0'
    // Negative amounts end here too, so write receives only positive quotients.
    if (n <= 99_999) return String(n)
    if (n <= 99_999_999) return write(n / 10_000) + words_ch.StringUtils35
    return write(n / 100_000_000) + words_ch.StringUtils36
  }

  static CurrencyFormat(n: number | null | undefined): string {
    return StringUtils.amount(n, quotient => String(Math.trunc(quotient)))
  }

  /** At most one digit after the point, cut and not rounded. */
  static CurrencyFormatPoint1(n: number | null | undefined): string {
    // Cutting the decimal text of 12.9999 gives 12.9, where toFixed(1) would give 13.0.
    return StringUtils.amount(n, quotient => /^\d+(?:\.\d)?/.exec(String(quotient))?.[0] ?? '')
  }

  // Checks

  static GetChinese(text: string | null | undefined): string {
    return text?.match(/[\u4e00-\u9fa5]/g)?.join('') ?? ''
  }

  static CheckHasSpecialCode(text: string | null | undefined): boolean {
    return /[^\u4e00-\u9fa5A-Za-z0-9_\-\u00b7]/.test(text ?? '')
  }

  /** A name of 1 to 20 Chinese characters, Latin letters, digits and underscores. */
  static CheckIsYZH(text: string | null | undefined): boolean {
    // The gap between the two ranges leaves out the surrogates, so emoji do not pass.
    return /^[\u4e00-\ud7ff\ue000-\ufa29\w]{1,20}$/.test(text ?? '')
  }

  static CheckNumber(text: string): string {
    return text.replace(/[^0-9]/g, '')
  }

  static CheckNumberAndFirstNoZero(text: string): string {
    return text === '0' ? '' : StringUtils.CheckNumber(text)
  }

  static isNullString(text: string | null | undefined): boolean {
    return !text?.trim()
  }

  static GetLocalnameByNickName(nickname: string): string {
    return nickname.replace(/\[\d+\]/, '')
  }

  // Widths and names

  /** Display width: Latin characters count 1, all others 2. */
  static GetStrByteLen(text: string | null | undefined): number {
    let width = 0
    for (let i = 0; i < (text?.length ?? 0); i++) width += narrow(text!.charCodeAt(i)) ? 1 : 2
    return width
  }

  /** What fits below the limit, and "..." when something was cut. */
  static GetStrByMaxBytes(text: string | null | undefined, limit: number): string | null {
    if (text == null || limit <= 0) return null
    let width = 0
    for (let i = 0; i < text.length; i++) {
      width += narrow(text.charCodeAt(i)) ? 1 : 2
      if (width >= limit) return `${text.slice(0, i)}...`
    }
    return text
  }

  /** Cuts a name to so many characters as people count them: an emoji with its modifiers is one. */
  static formatName(text: string, max = 9): string {
    const characters = StringUtils._stringToArray(text)
    const count = max || 9
    return characters.length > count ? `${characters.slice(0, count).join('')}...` : text
  }

  static _stringToArray(text: string): string[] {
    return needsClusters.test(text) ? (text.match(clusters) ?? []) : text.split('')
  }

  static getNameByPath(path: string): string {
    return path.slice(path.lastIndexOf('/') + 1)
  }

  /** The values of a spell before and after an upgrade, with an arrow between those that both have. */
  static mergeStringArrays(
    before: readonly (string | number | null)[] | null | undefined,
    after?: readonly (string | number | null)[] | null,
  ): string[] {
    const show = (value: string | number | null) => {
      const share = Number(value)
      // 0.07 * 100 is 7.000000000000001; twelve digits remove the error and Number drops the
      // trailing zeros. Only values between 0 and 1 turn into percentages, so 1 stays "1".
      return share > 0 && share < 1 ? `${Number((share * 100).toPrecision(12))}%` : String(value)
    }
    const old = before ?? []
    const next = after ?? []
    return Array.from({ length: Math.max(old.length, next.length) }, (_, i) => {
      if (i >= next.length) return show(old[i]!)
      return (i < old.length ? show(old[i]!) + words_ch.herospirit_spell_up : '') + show(next[i]!)
    })
  }
}
