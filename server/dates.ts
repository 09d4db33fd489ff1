import { daySeconds } from '#common/time/seconds'

const known = new Map<string, number>()

/** Whole seconds of a table's local date-time text; 0 without one. */
export function secondsOf(text = ''): number {
  let seconds = known.get(text)
  if (seconds === undefined) {
    seconds = text ? Math.floor(new Date(text.replace(' ', 'T')).getTime() / 1000) : 0
    known.set(text, seconds)
  }
  return seconds
}

/** Whether now lies between two texts of a table, each of which may be missing. The last second belongs to it. */
export const isBetween = (now: number, start?: string, end?: string) =>
  now >= secondsOf(start) && (!end || now <= secondsOf(end))

/**
 * Clocks are corrected: what has begun goes on, also when its beginning comes once more. Only a clock that was wrong by
 * more than a day has begun what is not there yet.
 */
export const hasJustBegun = (start: number, now: number) => start > now && start <= now + daySeconds

/** What was done at a time that is more than a day ahead must not wait until that day comes. */
export const isFromWrongClock = (time: number, now: number) => time > now + daySeconds

const local = (now: number) => new Date(now * 1000)
const midnight = (date: Date, days: number) =>
  Math.floor(new Date(date.getFullYear(), date.getMonth(), date.getDate() + days).getTime() / 1000)

export const today = (now: number) => midnight(local(now), 0)
export const tomorrow = (now: number) => midnight(local(now), 1)
export const monday = (now: number) => midnight(local(now), -((local(now).getDay() + 6) % 7))
export const nextMonday = (now: number) => midnight(local(now), 7 - ((local(now).getDay() + 6) % 7))
const firstOfMonth = (date: Date, months: number) =>
  Math.floor(new Date(date.getFullYear(), date.getMonth() + months, 1).getTime() / 1000)
export const thisMonth = (now: number) => firstOfMonth(local(now), 0)
export const nextMonth = (now: number) => firstOfMonth(local(now), 1)
export const inDays = (now: number, days: number) => now + days * daySeconds
/** Weeks since the first Monday of 1970, as guilds count their activity. */
export const weekNumber = (now: number) => Math.floor((now - 4 * daySeconds) / (7 * daySeconds)) + 2

/** In seconds since midnight. */
const timeOfDay = (now: number) => now - today(now)
const clockTime = (text: string) => text.split(':').reduce((sum, part) => sum * 60 + Number(part), 0)

/** Whether the time of day lies between two clock times, without these themselves. */
export const isWithinHours = (now: number, start: string, end: string) =>
  timeOfDay(now) > clockTime(start) && timeOfDay(now) < clockTime(end)

/** The same, and the two clock times count as within. */
export const isFromTo = (now: number, start: string, end: string) =>
  timeOfDay(now) >= clockTime(start) && timeOfDay(now) <= clockTime(end)
