/** What somebody wrote, without signs that nobody sees or that turn words round, and without towers of accents. */
export const sanitized = (text: string) =>
  text.replace(/[^\P{Cc}\n]|[\u061c\u200e\u200f\u202a-\u202e\u2066-\u2069]/gu, '').replace(/(\p{M}{3})\p{M}+/gu, '$1')

/** The same where only one paragraph has room. */
export const oneLine = (text: string) => sanitized(text.replace(/\s+/g, ' ')).trim()
