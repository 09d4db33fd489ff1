import { createHmac } from 'node:crypto'
import settings from '#settings'

/** The code that opens the account of this phone number alone. It stays the same: nobody sends another one. */
export function loginCodeOf(phone: string): string {
  const digest = createHmac('sha256', settings.loginKey).update(phone).digest()
  return String(digest.readUInt32BE() % 1e8).padStart(8, '0')
}
