/** Spans of time, in seconds. */
export const minuteSeconds = 60
export const hourSeconds = 60 * minuteSeconds
export const daySeconds = 24 * hourSeconds
export const weekSeconds = 7 * daySeconds
