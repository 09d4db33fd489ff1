/*
 * Builds one star of the journey with its number, its mark for being chosen and its mark for being
 * done, and hands these to NewbieDayComp. The root carries the Button, so clicks are listened for
 * on the day's own node.
 */
import { Button, label, node, sprite } from '#engine'
import { NewbieDayComp } from './NewbieDayComp'

/** A star on the way: one of the seven days. */
export default () => {
  const selectNode = sprite('chosen', { picture: 'journey/chosen' }).node
  const ground = sprite('star', { scale: 0.92 })
  const lb_day = label('day', { font: 'serif', size: 32, bold: true, y: 1 })
  const completeNode = sprite('done', { picture: 'kit/done', w: 44, h: 44, x: 30, y: -28 }).node
  const root = node('day', { w: 110, h: 110 }, selectNode, ground, lb_day, completeNode)
  root.add(Button)
  root.add(NewbieDayComp, { star: ground, lb_day, selectNode, completeNode })
  return root
}
