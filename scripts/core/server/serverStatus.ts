import { DateUtils } from '#common/time/DateUtils'

/** The status file of the resource host. */
export interface ServerStatus {
  AndroidVersion?: string
  SeverStartTime?: string
  /** No text message brings one: any six digits log in. */
  TakesAnyCode?: boolean
}

/** Compares four-part versions number by number; anything else is not newer. */
export function isNewerVersion(remote: string | undefined, local: string): boolean {
  const there = String(remote ?? '')
    .split('.')
    .map(Number)
  const here = local.split('.').map(Number)
  if (there.length !== 4 || here.length !== 4) return false
  for (const [i, number] of there.entries()) {
    const own = here[i]!
    if (number > own) return true
    if (number < own) return false
  }
  return false
}

export function serverHasOpened(status: ServerStatus | null, now = Date.now()): boolean {
  // The file is written by hand: what is no time keeps nobody out.
  if (typeof status?.SeverStartTime !== 'string') return true
  return !(Math.floor(now / 1000) <= DateUtils.stringFormatToDate(status.SeverStartTime).getTime() / 1000)
}
