/*
 * Builds the dialog for choosing a deck, with the hero and his skills at the left and the list of
 * decks at the right; SelectHeroDeckWin gets the parts it has to fill.
 */
import { attributeRow, headInRing } from '#battle/windows/pick/pick.pieces'
import { label, richText } from '#engine'
import { framed, listView, titledDialog } from '#ui/look/frames'
import { color, tileName, well } from '#ui/look/look'
import { enlarge } from '#ui/look/phones'
import { SelectHeroDeckWin } from './SelectHeroDeckWin'

export default () => {
  const head = headInRing({ w: 104, x: -96, y: 188 })
  const lb_heroName = tileName('name', { w: 190, size: 28, x: 54, y: 208 })
  const lb_atk = label('attack', { size: 18, x: 6, y: 168 })
  const lb_hp = label('life', { size: 18, x: 106, y: 168 })
  const { row, attributes } = attributeRow({ size: 22, y: 112 })
  // Hangs from its upper left corner, so longer texts grow downwards. 288 units from x -144 leave
  // 16 free at both sides of the plate, which is 320 wide.
  const spellDescText = richText('skills', {
    size: 18,
    lineHeight: 28,
    maxWidth: 288,
    color: color.text,
    anchorX: 0,
    anchorY: 1,
    x: -144,
    y: 78,
  })
  enlarge(spellDescText, lb_atk, lb_hp)
  const kids = [head.root, lb_heroName, lb_atk, lb_hp, row, spellDescText]
  const side = well('hero', { w: 320, h: 520, x: -400, y: -20 }, ...kids)
  // The plate ends at -240 and the list begins at -216, which leaves 24 between them.
  const ctrl = listView('decks', { w: 776, h: 520, x: 172, y: -20 }, { spacingy: 8 })
  const frame = titledDialog('selectheroDeckWin', { title: '选择卡组', w: 1220, h: 640 }, side, ctrl)
  const brief = { heroHeadImg: head.head, heroBorderNode: head.border, ...attributes, lb_atk, lb_hp }
  return framed(frame, SelectHeroDeckWin, { ...brief, lb_heroName, spellDescText, ctrl })
}
