/*
 * Builds the empty 420 by 210 node that HandCardRefereeView fills with cards.
 */
import { node } from '#engine'
import { HandCardRefereeView } from './HandCardRefereeView'

export default () => {
  const root = node('handcardRefereeView', { w: 420, h: 210 })
  root.add(HandCardRefereeView)
  return root
}
