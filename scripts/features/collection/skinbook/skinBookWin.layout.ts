/*
 * Builds the window of the collections, where the page of books and the opened book lie in one
 * frame.
 */
import { words_ch } from '#common/texts/words_ch'
import { node, richText } from '#engine'
import { collectionChests } from '#features/collection/chests.pieces'
import { framed, fullScreen, listView } from '#ui/look/frames'
import { SkinBookWin } from './SkinBookWin'

export default () => {
  const countText = richText('count', { size: 24, bold: true, outline: 2, y: 336 })
  const content = node('books', { y: -24, scale: 1.2 })
  // The cells are as large as a skin tile. Four fit in a row: 4 × 330 + 3 × 40 = 1440 of 1500.
  const cells = { itemWidth: 330, itemHeight: 440, spacingx: 40, spacingy: 24, alginHorizonCenter: true }
  const listCtrl = listView('skins', { w: 1500, h: 600, y: -140 }, cells)
  const questRewards = collectionChests(0, 240)
  // Starts hidden; onClose reads this state to tell the two views apart.
  const bookInfoContent = node('book', { active: false }, questRewards, listCtrl)
  const frame = fullScreen('skinBookWin', words_ch.skin_collection, countText, content, bookInfoContent)
  return framed(frame, SkinBookWin, { countText, content, bookInfoContent, questRewards, listCtrl })
}
