import type { IncomingHttpHeaders, IncomingMessage } from 'node:http'
import settings from '#settings'

/** What the reverse proxy says of a request. Only the last value is its own word: a visitor can send some too. */
export function forwarded(headers: IncomingHttpHeaders, what: 'for' | 'host' | 'proto'): string | undefined {
  if (!settings.isBehindProxy) return undefined
  return [headers[`x-forwarded-${what}`]].flat().join().split(',').at(-1)!.trim() || undefined
}

/** Under which a visitor reaches this server's pages. */
export function publicUrlOf({ headers }: IncomingMessage): string {
  return `${forwarded(headers, 'proto') ?? 'http'}://${forwarded(headers, 'host') ?? headers.host}`
}
