import { createHash, randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

export const newToken = () => randomBytes(24).toString('base64url')
export const tokenHash = (token: string) => createHash('sha256').update(token).digest('base64url')

export function passwordHash(password: string, salt = randomBytes(12).toString('base64url')): string {
  return `${salt} ${scryptSync(password, salt, 32).toString('base64url')}`
}

export function isPassword(password: string, hash: string): boolean {
  const known = Buffer.from(hash)
  const given = Buffer.from(passwordHash(password, hash.split(' ')[0]))
  return known.length === given.length && timingSafeEqual(known, given)
}
