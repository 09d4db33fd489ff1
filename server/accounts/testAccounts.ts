/*
 * Recognizes test accounts by their phone number and answers what should happen to them at login
 * and afterwards. A phone number, or the part after the colon in one of an account's logins, goes
 * through one gate that depends on the settings, and the last four digits or the first three then
 * decide. With the setting off, no number matches, so no error or obstacle is reported and each
 * account counts as new.
 */
import { errors } from '#server/errors'
import settings from '#settings'
import type { Account } from './Account'

/** Phone numbers that show what a login can run into, and how the game looks later. */
export const testAccountsHelp = `Test accounts, by phone number:
  1380000NNNN  the login fails with error NNNN: 3005 locked, 3009 log in again, 3025 needs a binding, 4015 minor
  13800004052  a minor, who may not play now
  13800000001  has to bind a phone number first
  13800000002  has to register a real name first
  13800000004  has left a running battle
  139...       level 15, the tutorial is done
  137...       level 30, everything is open
  any other    a new player, who begins with the tutorial
Rooms full of computers, who begin once somebody watches: 1001 for two players, 1002 for four`

const match = (phone: string, pattern: RegExp) => (settings.hasTestAccounts ? pattern.exec(phone) : null)
const number = (phone: string) => Number(match(phone, /^1380000(\d{4})$/)?.[1] ?? 0)
/**
 * The first login whose number is not 0 decides; without one the empty text gives 0 again, which
 * none of the checks below look for.
 */
const phoneOf = (account: Account) => account.logins.map(each => each.split(':')[1]!).find(number) ?? ''

/** The error with which this phone number's authentication fails. */
export const testError = (phone: string) =>
  number(phone) >= 3000 && number(phone) !== errors.minorSentOut ? number(phone) : 0

/**
 * This number is left out of `testError`, so that authentication passes and the refusal can come
 * later.
 */
export const isMinor = (account: Account) => number(phoneOf(account)) === errors.minorSentOut
export const needsPhone = (account: Account) => number(phoneOf(account)) === 1
export const needsRealName = (account: Account) => number(phoneOf(account)) === 2
export const leftGame = (account: Account) => number(phoneOf(account)) === 4
const phoneBegins = (account: Account, start: RegExp) =>
  account.logins.some(each => match(each.split(':')[1] ?? '', start))
export const isVeteran = (account: Account) => phoneBegins(account, /^137/)
/**
 * Accounts with 139 are neither new nor veterans.
 */
export const isNew = (account: Account) => !phoneBegins(account, /^(137|139|1380000)/)
