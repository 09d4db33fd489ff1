import { RateLimiters } from '#server/RateLimiter'
import { isBusy } from './secrets'

/**
 * The rate limit of passwords. Checking one takes long on purpose: a flood of them must neither stop the game nor keep
 * others out.
 */
export class PasswordTries {
  private readonly clients = new RateLimiters(20, 1)
  /** More than one visitor has: he alone cannot keep the owner out. */
  private readonly logins = new RateLimiters(60, 3)

  take(clientIp: string, login: string): boolean {
    return !isBusy() && this.clients.take(clientIp) && this.logins.take(login)
  }
}
