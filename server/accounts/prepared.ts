import { errors } from '#server/lines/errors'
import type { Account } from './Account'

/**
 * Test accounts: phone numbers that show what a login can run into. Any six digits are a right code.
 *
 *   1380000NNNN  the authentication fails with error NNNN of the table: 3005 locked, 3009 log in again,
 *                3025 needs a binding, 4015 minor ...
 *   13800004052  the login itself fails, because the player is a minor
 *   13800000001  has to bind a phone number first
 *   13800000002  has to register a real name first
 *   13800000004  left a running game
 *   139........  knows the game, and stands at a level that opens most of it
 *   137........  has reached the level that opens everything
 *
 * All others are new, and begin with the tutorial.
 */
export const preparedHelp = `测试账号（验证码为任意六位数字）：
  1380000NNNN  登录返回错误 NNNN，如 3005 锁定、3009 重新登录、3025 需要绑定、4015 防沉迷
  13800004052  账号已进入防沉迷
  13800000001  需要绑定手机
  13800000002  需要实名认证
  13800000004  有未结束的对局
  139 开头     十五级，已完成教学
  137 开头     三十级，所有功能已开放
  其他号码     新玩家，从教学开始
常设房间：1001 单人、1002 双人，坐满电脑，有人观战即开始`

const number = (phone: string) => Number(/^1380000(\d{4})$/.exec(phone)?.[1] ?? 0)
const phoneOf = (account: Account) => account.logins.map(each => each.split(':')[1]!).find(number) ?? ''

/** The error with which this phone number's authentication fails. */
export const preparedError = (phone: string) =>
  number(phone) >= 3000 && number(phone) !== errors.minorSentOut ? number(phone) : 0

export const isMinor = (account: Account) => number(phoneOf(account)) === errors.minorSentOut
export const needsPhone = (account: Account) => number(phoneOf(account)) === 1
export const needsRealName = (account: Account) => number(phoneOf(account)) === 2
export const leftGame = (account: Account) => number(phoneOf(account)) === 4
const phoneBegins = (account: Account, start: RegExp) =>
  account.logins.some(each => start.test(each.split(':')[1] ?? ''))
export const isVeteran = (account: Account) => phoneBegins(account, /^137/)
export const isNew = (account: Account) => !phoneBegins(account, /^(137|139|1380000)/)
