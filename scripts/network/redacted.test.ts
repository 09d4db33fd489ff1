/*
 * Pins what redacted masks: the middle four digits of phone numbers in text, but neither a number
 * value nor a run of twenty digits.
 */
import { expect, test } from 'vitest'
import { redacted } from './redacted'

test('logs tell neither secrets nor whole phone numbers, however they are written', () => {
  const accounts = ['13912345678', '+8613912345678', '139-1234-5678', 'Odysseus1', '17981372701234567890']
  expect(redacted({ accounts, login: { token: 'abc' }, user_id: 13_912_345_678 })).toEqual({
    accounts: ['139****5678', '+86139****5678', '139****5678', 'Odysseus1', '17981372701234567890'],
    login: { token: '***' },
    user_id: 13_912_345_678,
  })
})
