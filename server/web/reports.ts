import { redacted } from '#network/redacted'
import type { GameServer } from '#server/GameServer'
import { perServer } from '#server/perServer'
import { RateLimiters } from '#server/RateLimiter'

/** Of so many it is known that they were told; then all may be told again. */
const maxKnownReports = 1000
/** What one visitor may bring. */
const reportsAtOnce = 20
const reportsPerSecond = 1 / 60
const maxLoggedLength = 4000

const deskOf = perServer(() => ({
  known: new Set<string>(),
  limiters: new RateLimiters(reportsAtOnce, reportsPerSecond),
}))

function read(text: string): unknown {
  // The sender puts a name before his JSON.
  const json = text.replace(/^data=/, '')
  try {
    return JSON.parse(json)
  } catch {
    return json
  }
}

/** One fault comes from many pages, each with its own player and place: it is known by its message. */
function signOf(report: unknown): string {
  const isFault = typeof report === 'object' && report !== null && 'msg' in report
  return JSON.stringify(isFault ? report.msg : report).slice(0, maxLoggedLength)
}

/** Tells whoever runs the server what players' pages report, once each. */
export function takeReport(server: GameServer, clientIp: string, text: string): void {
  const { known, limiters } = deskOf(server)
  const report = read(text)
  const sign = signOf(report)
  if (known.has(sign) || !limiters.take(clientIp)) return
  if (known.size === maxKnownReports) known.clear()
  known.add(sign)
  console.warn('reported by a player:', JSON.stringify(redacted(report)).slice(0, maxLoggedLength))
}
