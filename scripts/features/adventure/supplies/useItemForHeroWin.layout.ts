/*
 * Builds the nodes of the dialog in which an item is used on a hero, and joins them to the window
 * component. The row of heroes starts empty, since the window fills it when it is shown.
 */
import { label, layout, richText } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { UseItemForHeroWin } from './UseItemForHeroWin'

export default () => {
  const tile = Object.assign(item(), { x: -330, y: 198 })
  const name = { font: 'serif', bold: true, size: 28, color: color.gold } as const
  const itemNameLabel = label('itemName', { ...name, anchorX: 0, x: -250, y: 230 })
  const words = { size: 20, lineHeight: 30, maxWidth: 640, color: color.ice }
  // Pinned by its upper left corner, so a longer text grows down and not up into the name.
  const itemDescText = richText('itemDesc', { ...words, anchorX: 0, anchorY: 1, x: -250, y: 206 })
  const heroContainer = layout('heroes', { gapX: 30, y: -32 }).node
  const useBtn = commonButton('use', { text: '使用', w: 260, h: 68, y: -262 })
  const frame = titledDialog(
    'useItemForHeroWin',
    { title: '使用道具', w: 900, h: 640 },
    tile,
    itemNameLabel,
    itemDescText,
    heroContainer,
    label('hint', { text: '请选择一个神灵', size: 20, color: color.label, y: -196 }),
    useBtn,
  )
  const parts = { heroContainer, itemComp: tile.need(ItemComp), itemNameLabel, itemDescText, useBtn }
  const root = framed(frame, UseItemForHeroWin, parts)
  const window = root.need(UseItemForHeroWin)
  // The window goes along as the receiver, because `clickUse` reads the item and the chosen hero
  // from it.
  useBtn.node.on('click', window.clickUse, window)
  return root
}
