/*
 * Builds the node of a duel pair, with the winner's name below its card and the loser's above.
 */
import { label, node } from '#engine'
import { DuelGroup } from './DuelGroup'

const name = { size: 18, bold: true, outline: 2, w: 130 }

export default () => {
  const winName = label('winner', { ...name, x: 42, y: -100 })
  const loseName = label('loser', { ...name, x: -38, y: 114 })
  const root = node('duelGroup', { w: 200, h: 230 }, winName, loseName)
  root.add(DuelGroup, { winName, loseName })
  return root
}
