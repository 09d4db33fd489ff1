/*
 * Turns dates and counts of seconds into display texts, reads the local times of tables, and
 * answers questions about windows, days and weeks. Dates are written by dateFormat, after toDate
 * has made a Date of the seconds; most countdowns go through split and then add unit words from
 * words_ch. The current time comes from session.now() and not from the device's clock. The class
 * holds no state, and dates handed in are left unchanged.
 */
import { session } from '#common/session'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { daySeconds, hourSeconds, minuteSeconds, weekSeconds } from './seconds'

const firstMondaySeconds = 345_600 // the first one after 1970-01-01

const two = (n: number) => String(n).padStart(2, '0')
/**
 * Rounding comes before the split, so that 59.5 carries over into a full minute instead of showing
 * 60 seconds.
 */
const whole = (seconds: number) => Math.max(0, Math.round(seconds))
/**
 * 93,784 seconds are 1 day, 2 hours, 3 minutes and 4 seconds; allHours is 26 and allMinutes 1563,
 * for texts without a larger unit. Only the seconds keep a fraction of the input.
 */
const split = (seconds: number) => {
  const t = Math.max(0, seconds)
  return {
    days: Math.floor(t / daySeconds),
    hours: Math.floor((t % daySeconds) / hourSeconds),
    minutes: Math.floor((t % hourSeconds) / minuteSeconds),
    seconds: t % minuteSeconds,
    allHours: Math.floor(t / hourSeconds),
    allMinutes: Math.floor(t / minuteSeconds),
  }
}

/** A date, or the seconds of an instant. */
type Moment = Date | number
const toDate = (moment: Moment) => (typeof moment === 'number' ? new Date(moment * 1000) : moment)

/** The time of day, "hh:mm:ss", on the local day of the date; invalid when the text is none. */
function onDay(date: Date, time: string): Date {
  // "10:00" leaves second undefined, which makes the date invalid; readOnDay is there for such
  // times.
  const [hour, minute, second] = time.split(':').map(Number)
  return new Date(date.getFullYear(), date.getMonth(), date.getDate(), hour, minute, second)
}

/** The same for times that may come without seconds. */
const readOnDay = (date: Date, time: string) =>
  DateUtils.stringFormatToDate(`${DateUtils.formatDateStringYMD(date)} ${time}`)

/** Times are whole seconds, calendar fields those of the device, and the texts of tables local times. */
export class DateUtils {
  // Patterns

  static dateFormat(date: Date, pattern = 'yyyy-MM-dd'): string {
    const month = date.getMonth()
    const fields: [letters: RegExp, value: number][] = [
      [/M+/, month + 1],
      [/d+/, date.getDate()],
      [/h+/, date.getHours()],
      [/m+/, date.getMinutes()],
      [/s+/, date.getSeconds()],
      [/q+/, Math.floor(month / 3) + 1],
      [/S/, date.getMilliseconds()],
    ]
    // The year gives its last digits, as many as there are letters: "yy" turns 2024 into 24.
    const text = pattern.replace(/y+/, run => String(date.getFullYear()).slice(-run.length))
    // The patterns have no g flag, so a second run of the same letter stays as it is. Filled
    // values are digits, so later fields cannot hit them.
    return fields.reduce(
      (filled, [letters, value]) =>
        filled.replace(letters, run => (run.length === 1 ? String(value) : two(value).slice(-2))),
      text,
    )
  }

  static timeFormat(seconds: number, pattern = 'yyyy-MM-dd hh:mm:ss'): string {
    return DateUtils.dateFormat(toDate(seconds), pattern)
  }

  static timeStrFormat(text: string, pattern = 'yyyy-MM-dd hh:mm:ss'): string {
    return DateUtils.dateFormat(DateUtils.stringFormatToDate(text), pattern)
  }

  static formatDateStringYMD(moment: Moment): string {
    return DateUtils.dateFormat(toDate(moment), 'yyyy/MM/dd')
  }

  static formatDateStringFull2(date: Date): string {
    return DateUtils.dateFormat(date, 'yyyy/MM/dd hh:mm')
  }

  static formatDateStringFull(seconds: number): string {
    return DateUtils.formatDateStringFull2(toDate(seconds))
  }

  static formatSwitchOfTime(text: string): string {
    return text.split(' ')[0]!.replaceAll('-', '.')
  }

  /** "hh:mm" in UTC+8, whatever the device's zone. */
  static formatHoursTime(seconds: number): string {
    const date = toDate(seconds + 8 * hourSeconds)
    return `${two(date.getUTCHours())}:${two(date.getUTCMinutes())}`
  }

  // Elapsed and remaining times; below zero counts as zero

  /** One unit, the largest that is there. */
  static secondFormat(milliseconds: number): string {
    // Unlike the countdowns below, this takes milliseconds.
    const seconds = Math.max(0, milliseconds) / 1000
    const units: [seconds: number, name: string][] = [
      [365 * daySeconds, words_ch.DateUtils],
      [30 * daySeconds, words_ch.DateUtils1],
      [daySeconds, words_ch.DateUtils2],
      [hourSeconds, words_ch.DateUtils3],
      [minuteSeconds, words_ch.DateUtils4],
    ]
    // The units run from large to small and the first that fits wins: 40 days are 1.33 months of
    // 30 days, cut to one.
    const [unit, name] = units.find(([size]) => seconds >= size) ?? [1, words_ch.DateUtils5]
    return Math.floor(seconds / unit) + name
  }

  static countdownFormat(seconds: number): string {
    const { days, hours, minutes } = split(seconds)
    return (days > 0 ? days + words_ch.day : '') + hours + words_ch.hour + minutes + words_ch.minute
  }

  static countdownFormatHour(seconds: number): string {
    const { days, hours } = split(seconds)
    return days + words_ch.DateUtils2 + hours + words_ch.DateUtils3
  }

  static countdownFormatOnlyHour(seconds: number): string {
    return split(seconds).allHours + words_ch.DateUtils3
  }

  static countdownFormatDay(seconds: number, addOne = false): string {
    // The two numbers are added before the unit turns the result into text: 1 day with addOne
    // gives 2天, not 11天.
    return split(seconds).days + (addOne ? 1 : 0) + words_ch.DateUtils2
  }

  private static part(n: number, unit: string, twoDigits: boolean, hideZero: boolean): string {
    // The zero test comes before the padding, so with both flags set a zero vanishes instead of
    // showing 00. Two hidden zeros in a row give an empty text.
    return n === 0 && hideZero ? '' : (twoDigits ? two(n) : n) + unit
  }

  private static hoursMinutes(hours: number, minutes: number, twoDigits: boolean, hideZero: boolean, short: boolean) {
    return (
      DateUtils.part(hours, short ? words_ch.DateUtils7 : words_ch.DateUtils3, twoDigits, hideZero) +
      DateUtils.part(minutes, short ? words_ch.minute : words_ch.DateUtils4, twoDigits, hideZero)
    )
  }

  /** Days and hours, or hours and minutes on the last day. */
  static countdownFormatToDayHour(seconds: number, twoDigits = false, hideZero = false, short = false): string {
    // Rounded first, so 86,399.6 seconds count as a full day and show days and hours, not hours
    // and minutes.
    const { days, hours, minutes } = split(whole(seconds))
    if (days === 0) return DateUtils.hoursMinutes(hours, minutes, twoDigits, hideZero, short)
    return days + words_ch.DateUtils2 + DateUtils.part(hours, words_ch.DateUtils3, twoDigits, hideZero)
  }

  static countdownFormatToHours(seconds: number, twoDigits = false, hideZero = false, short = false): string {
    const { allHours, minutes } = split(whole(seconds))
    return DateUtils.hoursMinutes(allHours, minutes, twoDigits, hideZero, short)
  }

  static countdownFormatSecond(time: number, long = true): string {
    // The time is split as it comes, without rounding, so a fraction would show in the seconds.
    const { days, hours, minutes, seconds } = split(time)
    if (!long) return [days, hours, minutes, seconds].join('：')
    const { DateUtils2, DateUtils5, DateUtils7, minute } = words_ch
    return days + DateUtils2 + hours + DateUtils7 + minutes + minute + seconds + DateUtils5
  }

  static countdownFormatToDate(time: number, long = false): string {
    const { allHours, minutes, seconds } = split(whole(time))
    if (!long) return [allHours, minutes, seconds].map(two).join(':')
    return two(allHours) + words_ch.DateUtils3 + two(minutes) + words_ch.minute + two(seconds) + words_ch.DateUtils5
  }

  static countdownFormatToMinutes(time: number, long = true): string {
    const { allMinutes, seconds } = split(whole(time))
    if (!long) return `${two(allMinutes)}:${two(seconds)}`
    return two(allMinutes) + words_ch.minute + two(seconds) + words_ch.DateUtils5
  }

  static timeRemainDesc2(time: number): string {
    // Cut, where countdownFormatToDate rounds: 59.9 stays at 59 seconds.
    const { allHours, minutes, seconds } = split(Math.trunc(time))
    return StringUtils.Format(words_ch.timeRemain_desc, two(allHours), two(minutes), two(seconds))
  }

  /** The only one that shows a time below zero. */
  static timeRemainDesc(time: number, withSeconds = true): string {
    const write = (text: string, count: number) => StringUtils.Format(text, Math.trunc(count))
    // Times below zero land here too, and Math.trunc brings -3.5 to -3.
    if (time < minuteSeconds) return write(words_ch.X_SECOND, time)
    if (time < hourSeconds) {
      return (
        write(words_ch.X_MINUTE, time / minuteSeconds) +
        (withSeconds ? write(words_ch.X_SECOND, time % minuteSeconds) : '')
      )
    }
    return time < daySeconds ? write(words_ch.X_HOUR, time / hourSeconds) : write(words_ch.X_DAY, time / daySeconds)
  }

  // Dates of tables, and windows in time

  /** An unreadable text gives an invalid date, which compares false with everything. */
  static stringFormatToDate(text: string): Date {
    // A date alone with dashes would be read as midnight in UTC; with slashes it is local time.
    return new Date(text.replaceAll('-', '/'))
  }

  static isValidDate(start: string | undefined, end: string | undefined, seconds: number): boolean {
    if (!start || !end) return false
    const at = seconds * 1000
    return +DateUtils.stringFormatToDate(start) <= at && at <= +DateUtils.stringFormatToDate(end)
  }

  static isValidDateByTime(start: number, end: number, value: number): boolean {
    return !!start && !!end && start <= value && value <= end
  }

  static isDayValidDate(start: string, end: string, date: Date | null | undefined): boolean {
    return !!start && !!end && !!date && readOnDay(date, start) <= date && date <= readOnDay(date, end)
  }

  static isBeyondDate(text: string | undefined, seconds: number): boolean {
    return !!text && seconds * 1000 >= +DateUtils.stringFormatToDate(text)
  }

  /** Strictly inside the daily hours; without hours always. */
  static isInHourDuration(start: string | undefined, end: string | undefined, seconds: number): boolean {
    if (!start || !end) return true
    const date = toDate(seconds)
    // An unreadable time gives false here, but true in isInDuration.
    return onDay(date, start) < date && date < onDay(date, end)
  }

  /** Both ends belong to the hours; an end that is no time excludes nothing. */
  static isInDuration(start: string, end: string, date: Date): boolean {
    // Comparisons with an invalid date are false, and the negation turns that into true; asking
    // for start <= date instead would give false.
    return !(onDay(date, start) > date || onDay(date, end) < date)
  }

  // Days and weeks

  static isSameDay(a: number, b: number): boolean {
    return DateUtils.getDateZero(a) === DateUtils.getDateZero(b)
  }

  static getAge(birth: number): number {
    return toDate(session.now()).getFullYear() - toDate(birth).getFullYear()
  }

  static getLeftDay(date: Date): number {
    // A day that has begun counts whole: one second ahead gives 1, and a past date gives 0.
    return Math.max(0, Math.ceil((+date / 1000 - session.now()) / daySeconds))
  }

  /** Midnights between the two. Days of summer time are not 24 hours long. */
  static getNaturalDayGap(from: number, to: number): number {
    // Where clocks change, a day makes a quotient of 0.96 or 1.04, and rounding brings both to 1.
    return Math.max(0, Math.round((DateUtils.getDateZero(to) - DateUtils.getDateZero(from)) / daySeconds))
  }

  static getDayGap(from: string, to: string): number {
    const gap = +DateUtils.stringFormatToDate(to) - +DateUtils.stringFormatToDate(from)
    // Counts time passed, not midnights: 25 hours give 2, even where getNaturalDayGap gives 1.
    return Math.max(0, Math.ceil(gap / 1000 / daySeconds))
  }

  static getCurrentDayStringByTimeString(time: string): string {
    return `${DateUtils.timeFormat(session.now(), 'yyyy-MM-dd')} ${time}`
  }

  static getCurDayTime(date: Date | null | undefined, time: string): number {
    return date && time ? Math.floor(+readOnDay(date, time) / 1000) : 0
  }

  /** A date whose local fields show the time in UTC+8. */
  static getUTC8Date(seconds: number): Date {
    // getTimezoneOffset is negative east of UTC: in Tokyo second 0 becomes 0 - 32,400 + 28,800 =
    // -3,600, whose local hour is 8. The result is a shifted instant, so only its local fields are
    // of use.
    return toDate(seconds + toDate(seconds).getTimezoneOffset() * minuteSeconds + 8 * hourSeconds)
  }

  static getDateZero(seconds: number): number {
    // setHours changes its date in place; here that is a new one, made from the seconds.
    return toDate(seconds).setHours(0, 0, 0, 0) / 1000
  }

  static getDateZeroLeft(seconds: number): number {
    // Counts up to the last second of the day: 86,399 at an ordinary midnight, 0 at 23:59:59.
    return toDate(seconds).setHours(23, 59, 59, 0) / 1000 - seconds
  }

  /** Weeks begin on Monday, 00:00 UTC. */
  static getWeekFromTimeZero(): number {
    // Week 1 is the short one before the first Monday, where the quotient is negative: second 0
    // gives floor(-0.57 + 2) = 1.
    return Math.floor((session.now() - firstMondaySeconds) / weekSeconds + 2)
  }

  // Resident identity numbers

  static validateIDCardBirthday(id: string): boolean {
    const [year, month, day] = [id.slice(6, 10), id.slice(10, 12), id.slice(12, 14)].map(Number) as [
      number,
      number,
      number,
    ]
    const date = new Date(year, month - 1, day)
    // Date rolls over days that do not exist, so fields that come back changed reveal them:
    // 20230230 becomes 2 March.
    return date.getFullYear() === year && date.getMonth() === month - 1 && date.getDate() === day
  }

  static validateIdNumber(id: string): boolean {
    // The pattern has to come first: it ensures that the 17 places summed below are digits, so
    // that Number gives no NaN. A small x is refused.
    if (!/^\d{17}[\dX]$/.test(id)) return false
    const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]
    const sum = weights.reduce((total, weight, i) => total + weight * Number(id[i]), 0)
    // A weighted sum of 167 leaves a remainder of 2, which picks X.
    return id[17] === '10X98765432'[sum % 11]
  }
}
