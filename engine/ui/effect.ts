import { make } from '#engine/nodes/build'
import { drawn } from '#engine/nodes/component'

/**
 * Changes how its node and all that it holds is drawn.
 * burn: `amount` 0 untouched, 1 gone. reveal: 0 hidden, 1 there.
 * fog: darkness 0 to 1, clear around `values` x, y within radius, in the node's space. Give it new values to change them.
 */
export class Effect extends drawn({
  kind: 'burn' as 'burn' | 'reveal' | 'fog',
  amount: 0,
  values: {} as Record<string, number>,
}) {}

export const effect = make(Effect)
