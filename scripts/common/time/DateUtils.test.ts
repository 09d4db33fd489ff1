/*
 * Checks the formatting and the calendar arithmetic of DateUtils. The session clock is replaced by
 * the variable now, so a test moves time by assigning to it; afterwards the old session and the
 * environment are put back. Where a result could depend on the device's zone, some tests set TZ
 * themselves.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { connectSession, session } from '#common/session'
import { DateUtils } from './DateUtils'

const before = { ...session }
let now = 0
beforeEach(() => connectSession({ now: () => now }))
afterEach(() => {
  connectSession(before)
  vi.unstubAllEnvs()
})

const at = (text: string) => +DateUtils.stringFormatToDate(text) / 1000

test('patterns fill the first run of each letter', () => {
  // March has month index 2 and belongs to quarter 1. One letter gives a bare number, two give two
  // digits.
  const date = new Date(2024, 2, 5, 7, 4, 9)
  const patterns = ['yyyy/MM/dd hh:mm', 'M/d', 'yy-MM-dd', 'hh:mm:ss', 'q']
  expect(patterns.map(pattern => DateUtils.dateFormat(date, pattern))).toEqual([
    '2024/03/05 07:04',
    '3/5',
    '24-03-05',
    '07:04:09',
    '1',
  ])
})

test('tables speak local time, chat UTC+8', () => {
  for (const zone of ['UTC', 'America/New_York', 'Asia/Tokyo']) {
    vi.stubEnv('TZ', zone)
    // The expected date is made inside the loop too, so both sides follow the zone just set.
    expect(DateUtils.stringFormatToDate('2000-01-01 01:01:01')).toEqual(new Date(2000, 0, 1, 1, 1, 1))
    expect(DateUtils.formatHoursTime(0)).toBe('08:00')
    expect(DateUtils.getUTC8Date(0).getHours()).toBe(8)
  }
})

test('windows in time', () => {
  const [start, end] = ['2024-05-01 00:00:00', '2024-05-02 00:00:00']
  // One second before, both ends, one second after: the ends belong to the window.
  expect([at(start) - 1, at(start), at(end), at(end) + 1].map(s => DateUtils.isValidDate(start, end, s))).toEqual([
    false,
    true,
    true,
    false,
  ])
  expect(DateUtils.isValidDate(start, '', at(start))).toBe(false)
  expect(DateUtils.isBeyondDate(start, at(start))).toBe(true)
})

test('daily hours: one test leaves the ends out, the other takes them in', () => {
  const ten = at('2024-05-01 10:00:00')
  expect(DateUtils.isInHourDuration('10:00:00', '22:00:00', ten)).toBe(false)
  expect(DateUtils.isInHourDuration('10:00:00', '22:00:00', ten + 1)).toBe(true)
  // Hours that run past midnight contain no moment, because both ends are put on the same day.
  expect(DateUtils.isInHourDuration('22:00:00', '10:00:00', ten + 1)).toBe(false)
  expect(DateUtils.isInHourDuration('', '22:00:00', ten)).toBe(true)
  expect(DateUtils.isInDuration('10:00:00', '22:00:00', new Date(ten * 1000))).toBe(true)
  expect(DateUtils.isInDuration('10:00:01', '22:00:00', new Date(ten * 1000))).toBe(false)
  // These times are read through stringFormatToDate, so they may lack seconds.
  expect(DateUtils.isDayValidDate('10:00', '22:00', new Date(ten * 1000))).toBe(true)
})

// The calls run while the table is built, before beforeEach, so only methods that ignore the clock
// fit here. 59.5 seconds show a full minute because they are rounded before they are split.
test.each<[text: string, shown: string]>([
  ['01:02:05', DateUtils.countdownFormatToDate(3725)],
  ['100:00:00', DateUtils.countdownFormatToDate(360_000)],
  ['00:00:00', DateUtils.countdownFormatToDate(-5)],
  ['00:01:00', DateUtils.countdownFormatToDate(59.5)],
  ['01小时02分05秒', DateUtils.countdownFormatToDate(3725, true)],
  ['62:05', DateUtils.countdownFormatToMinutes(3725, false)],
  ['59秒', DateUtils.timeRemainDesc(59)],
  ['1分1秒', DateUtils.timeRemainDesc(61)],
  ['1分', DateUtils.timeRemainDesc(61, false)],
  ['1小时', DateUtils.timeRemainDesc(3600)],
  ['1天', DateUtils.timeRemainDesc(90_000)],
  ['-3秒', DateUtils.timeRemainDesc(-3)],
  ['01:02:03', DateUtils.timeRemainDesc2(3723)],
  ['59秒', DateUtils.secondFormat(59_999)],
  ['1分钟', DateUtils.secondFormat(60_000)],
  ['1月', DateUtils.secondFormat(40 * 86_400_000)],
  ['3天', DateUtils.countdownFormatToDayHour(3 * 86_400, false, true)],
  ['3天0小时', DateUtils.countdownFormatToDayHour(3 * 86_400)],
  ['00时05分', DateUtils.countdownFormatToDayHour(300, true, false, true)],
  ['1天2小时3分', DateUtils.countdownFormat(93_780)],
  ['2小时0分', DateUtils.countdownFormat(7200)],
  ['0天5小时', DateUtils.countdownFormatHour(18_000)],
  ['1天2时3分4秒', DateUtils.countdownFormatSecond(93_784)],
])('%s', (text, shown) => expect(shown).toBe(text))

test('days are counted from midnight to midnight', () => {
  const late = at('2024-05-01 23:59:59')
  expect(DateUtils.getDateZeroLeft(late)).toBe(0)
  expect(DateUtils.getNaturalDayGap(late, late + 1)).toBe(1)
  expect(DateUtils.getNaturalDayGap(late + 1, late)).toBe(0)
  expect(DateUtils.isSameDay(late, late + 1)).toBe(false)
  vi.stubEnv('TZ', 'Europe/Berlin')
  // Clocks go back that night, so the day has 25 hours and the quotient is 1.04.
  expect(DateUtils.getNaturalDayGap(at('2024-10-27 00:00:00'), at('2024-10-28 00:00:00'))).toBe(1)
})

test('weeks change on Monday, 00:00 UTC', () => {
  const monday = Date.UTC(1970, 0, 5) / 1000
  const weeks = [0, monday - 1, monday, monday + 604_800].map(seconds => {
    now = seconds
    return DateUtils.getWeekFromTimeZero()
  })
  // Second 0 and the last second before Monday share the short first week.
  expect(weeks).toEqual([1, 1, 2, 3])
})

test('identity numbers', () => {
  // The second fails for its small x, the third for its check character, the last for its length.
  const ids = ['11010519491231002X', '11010519491231002x', '110105194912310021', '1101051949']
  expect(ids.map(DateUtils.validateIdNumber)).toEqual([true, false, false, false])
  // 30 February rolls over to 2 March and is refused; 2024 is a leap year.
  expect(['110105202302300000', '110105202402290000'].map(DateUtils.validateIDCardBirthday)).toEqual([false, true])
})
