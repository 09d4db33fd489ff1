import { createHmac } from 'node:crypto'
import { appendFileSync, mkdirSync, readFileSync, statSync } from 'node:fs'
import settings from '#settings'

const folder = 'server/data'
/** A phone number for each new code. Another process adds it, and the running server finds it here. */
const renewedFile = `${folder}/renewed-codes.txt`

/** The lines of that file, and its state when they were read: every login with a token needs them. */
let renewed: readonly string[] = []
let readState = ''

/** How many codes of the phone number are not valid any more. */
export function oldCodesOf(phone: string): number {
  const file = statSync(renewedFile, { throwIfNoEntry: false })
  const state = file ? `${file.mtimeMs} ${file.size}` : ''
  if (state !== readState) {
    renewed = file ? readFileSync(renewedFile, 'utf8').split('\n') : []
    readState = state
  }
  return renewed.filter(line => line === phone).length
}

/** The code that opens the account of this phone number alone. It stays the same until it is renewed. */
export function loginCodeOf(phone: string): string {
  const old = oldCodesOf(phone)
  const digest = createHmac('sha256', settings.loginKey)
    .update(old ? `${phone} ${old}` : phone)
    .digest()
  return String(digest.readUInt32BE() % 1e8).padStart(8, '0')
}

/** Somebody else has learned the code. What it has let in ends with it. */
export function renewLoginCode(phone: string): string {
  mkdirSync(folder, { recursive: true })
  appendFileSync(renewedFile, `${phone}\n`)
  return loginCodeOf(phone)
}
