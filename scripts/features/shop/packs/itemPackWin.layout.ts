/*
 * Builds the dialog for ItemPackWin, whose show replaces the empty title and, for goods on sale,
 * the description.
 */
import { label } from '#engine'
import { framed, listView, titledDialog } from '#ui/look/frames'
import { color } from '#ui/look/look'
import { ItemPackWin } from './ItemPackWin'

export default () => {
  const descLabel = label('desc', { text: '包含以下道具', size: 18, color: color.label, y: 96 })
  // Four tiles fit across 600: 4 * 118 + 3 * 22 = 538.
  const tiles = { raw: 1, itemWidth: 118, itemHeight: 150, spacingx: 22, spacingy: 4, alginHorizonCenter: true }
  const ctrl = listView('items', { w: 600, h: 170, y: -24 }, tiles)
  const frame = titledDialog('itemPackWin', { title: '', w: 720, h: 320 }, descLabel, ctrl)
  return framed(frame, ItemPackWin, { titleLabel: frame.title, descLabel, ctrl })
}
