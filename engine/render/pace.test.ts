/*
 * Asks a Pace with a stubbed graphics context at made-up times when the next frame may come: 600
 * ms after one drawn at 0, and on the second question after a long gap.
 */
import { expect, test } from 'vitest'
import { Pace } from './pace'

test('slow graphics get a rest, but a page that was in the background is drawn again soon', () => {
  const pace = new Pace({ fenceSync: () => ({}), flush() {}, getSyncParameter: () => 1, deleteSync() {} } as never)
  pace.frameDrawn(0)
  expect([pace.ready(400), pace.ready(590), pace.ready(600)]).toEqual([false, false, true])
  pace.frameDrawn(1000)
  expect([pace.ready(600_000), pace.ready(600_500)]).toEqual([false, true])
})
