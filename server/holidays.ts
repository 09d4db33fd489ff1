/** A new moon at midnight can make it a day wrong: in this century twice, in the Februaries of 2027 and 2030. */
const lunar = new Intl.DateTimeFormat('en-u-ca-chinese', { month: 'numeric', day: 'numeric' })

/** The day on which the sun stands there, in April of this century. */
const tombSweeping = (year: number) => Math.floor((year % 100) * 0.2422 + 4.81) - Math.floor((year % 100) / 4)

/** By month and day: New Year, Labour Day, National Day. */
const bySun = ['1/1', '5/1', '5/2', '10/1', '10/2', '10/3']
/** By the moon's month and day: the Spring Festival, the Dragon Boats, the Mid-Autumn. */
const byMoon = ['1/1', '1/2', '1/3', '5/5', '8/15']

/** Whether the day is one of those on which the law gives everybody a rest. */
export function isHoliday(date: Date): boolean {
  const [year, month, day] = [date.getFullYear(), date.getMonth() + 1, date.getDate()]
  const inDays = (days: number) => lunar.format(new Date(year, month - 1, day + days, 12))
  const isEve = inDays(1) === '1/1'
  const isTombSweeping = month === 4 && day === tombSweeping(year)
  return bySun.includes(`${month}/${day}`) || byMoon.includes(inDays(0)) || isEve || isTombSweeping
}
