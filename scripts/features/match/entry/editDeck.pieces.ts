/*
 * Lays out the window for choosing a hero and one of his decks, then ties it to the window class
 * the caller passes in. The nodes come first, framed joins them with the component, and only then
 * can the toggles and the save button be given that component's methods.
 */
import { label, type Node, sprite, type Type } from '#engine'
import type { EditDeckWin } from '#features/match/ladder/decks/EditDeckWin'
import { forceToggles } from '#ui/look/controls'
import { framed, fullScreen, listView } from '#ui/look/frames'
import { color, commonButton, panel } from '#ui/look/look'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import heroItem from '#ui/tiles/heroes/heroItem.layout'

/** Heroes on the left, the chosen one in the middle, his decks on the right. */
export function editDeckWindow(name: string, title: string, type: Type<EditDeckWin>): Node {
  const toggles = forceToggles('forces', { x: -728, y: 310 })
  const heroCtrl = listView(
    'heroes',
    { w: 604, h: 640, x: -452, y: -50 },
    { itemWidth: 112, itemHeight: 148, spacingx: 7, spacingy: 8 },
  )
  const deckCtrl = listView('heroDecks', { w: 634, h: 560, x: 446, y: 2 }, { spacingy: 8, spacingx: 6 })
  // Inactive at first, so the middle shows only the sun until the hero is switched on.
  const hero = Object.assign(heroItem(), { y: 40, scale: 1.06, active: false })
  const saveBtn = commonButton('save', { text: '确定', w: 280, h: 80, size: 30, x: 446, y: -360 })
  const words = { size: 18, color: color.label }
  const frame = fullScreen(
    name,
    title,
    panel('heroPanel', { w: 640, h: 776, x: -454, y: -36 }),
    panel('deckPanel', { w: 676, h: 640, x: 446, y: 32 }),
    sprite('sun', { picture: 'ladder/sun', x: -8, y: 40, scale: 0.52 }),
    toggles,
    heroCtrl,
    hero,
    label('deckHint', { text: '选择一套满八张的卡组', ...words, x: 446, y: 318 }),
    deckCtrl,
    saveBtn,
  )
  const root = framed(frame, type, { toggles, heroCtrl, deckCtrl, heroComp: hero.need(HeroItemComp), saveBtn })
  const window = root.need(type)
  // The third argument is the receiver: the methods are handed over unbound and would lose their
  // window without it.
  for (const toggle of toggles.toggles) toggle.node.on('toggle', window.onToggle, window)
  saveBtn.node.on('click', window.clickSave, window)
  return root
}
