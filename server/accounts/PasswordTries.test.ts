/*
 * Drains the token buckets of single addresses and of one login, against the real clock.
 */
import { expect, test } from 'vitest'
import { PasswordTries } from './PasswordTries'

test('whoever tries passwords without end keeps nobody else out, also not from the account that he tries', () => {
  const tries = new PasswordTries()
  const taken = Array.from({ length: 500 }, () => tries.take('1.2.3.4', 'a')).filter(Boolean).length
  // An address has 20 at once plus one each second; what it is refused takes nothing from the
  // login's 60.
  expect(taken).toBeLessThan(30)
  expect([tries.take('1.2.3.5', 'a'), tries.take('1.2.3.5', 'b')]).toEqual([true, true])
  // Many together are stopped at the account, and only there.
  for (let i = 0; i < 500; i++) tries.take(`2.0.0.${i}`, 'a')
  expect([tries.take('1.2.3.6', 'a'), tries.take('1.2.3.6', 'b')]).toEqual([false, true])
})
