/*
 * Checks the seating of two pairs for each possible viewer. Sorting by y from high to low turns
 * places into a top-to-bottom order: viewer 20 in seat 2 stands above seat 1, while the other pair
 * keeps seat 3 above 4.
 */
import { expect, test } from 'vitest'
import { cmsg } from '#schema/messages'
import { lineUp } from './lineUp'

const users = [1, 2, 3, 4].map(seat => new cmsg.CNotifyTableInfo.TableUser({ seat, user_info: { user_id: seat * 10 } }))

test.each([
  { viewer: 10, left: [1, 2], right: [3, 4] },
  { viewer: 20, left: [2, 1], right: [3, 4] },
  { viewer: 30, left: [3, 4], right: [1, 2] },
  { viewer: 40, left: [4, 3], right: [1, 2] },
])('two pairs as $viewer sees them, from top to bottom', ({ viewer, left, right }) => {
  const places = lineUp(users, viewer, true).sort((a, b) => b.y - a.y)
  const seats = (isLeft: boolean) => places.filter(place => place.isLeft === isLeft).map(({ user }) => user.seat)
  expect([seats(true), seats(false)]).toEqual([left, right])
})
