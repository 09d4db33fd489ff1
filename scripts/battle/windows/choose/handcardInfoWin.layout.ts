/*
 * Builds the dialog for the partner's hand: an empty row for the cards, which HandcardInfoWin gets
 * as its container.
 */
import { node } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { HandcardInfoWin } from './HandcardInfoWin'

export default () => {
  const cardContainer = node('cards', { w: 1160, h: 210, y: -10 })
  const frame = titledDialog('handcardInfoWin', { title: '队友手牌', w: 1200, h: 380 }, cardContainer)
  return framed(frame, HandcardInfoWin, { cardContainer })
}
