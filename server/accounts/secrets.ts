import { createHash, randomBytes, scrypt, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'

const derive = promisify<string, string, number, Buffer>(scrypt)
/** The last of them waits for two seconds. */
const maxWaitingPasswords = 40
let waiting = 0
let last: Promise<unknown> = Promise.resolve()

const digest = (text: string) => createHash('sha256').update(text).digest()

export const newToken = () => randomBytes(24).toString('base64url')
export const tokenHash = (token: string) => digest(token).toString('base64url')
/** Takes the same time however much of it is right. */
export const isSecret = (text: string, secret: string) => timingSafeEqual(digest(text), digest(secret))

/** Whether more passwords are to be hashed than anybody should wait for. */
export const isBusy = () => waiting >= maxWaitingPasswords

/** Takes long on purpose, and so one after the other: the game needs the other processors. */
export async function passwordHash(password: string, salt = randomBytes(12).toString('base64url')): Promise<string> {
  waiting++
  const key = last.then(() => derive(password, salt, 32))
  last = key.catch(() => {}).then(() => waiting--)
  return `${salt} ${(await key).toString('base64url')}`
}

export async function isPassword(password: string, hash: string): Promise<boolean> {
  const known = Buffer.from(hash)
  const given = Buffer.from(await passwordHash(password, hash.split(' ')[0]))
  return known.length === given.length && timingSafeEqual(known, given)
}
