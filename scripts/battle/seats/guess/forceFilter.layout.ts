/*
 * Lays the guessed forces out in two columns, each mark under the name by which
 * `ForceFilterComp.updateView` looks it up.
 */
import { guessedForces } from '#battle/state/roles/Guess'
import { layout, sprite } from '#engine'
import { ForceFilterComp } from './ForceFilterComp'

export default () => {
  const marks = guessedForces.map(force => {
    const name = `filter_force_${force}`
    return sprite(name, { picture: `battle/hero/${name}`, w: 24, h: 24 })
  })
  const root = layout('forceFilter', { dir: 'grid', columns: 2, gapX: 1, gapY: 1, w: 50, h: 50 }, ...marks).node
  root.add(ForceFilterComp)
  return root
}
