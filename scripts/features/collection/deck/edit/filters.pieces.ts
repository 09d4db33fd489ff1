/*
 * Builds the row of filters for the grid of cards: tabs for the types and two boxes for tag and
 * quality. The tabs follow gridTypes, because DeckEditor reads the type from the place of the
 * checked one.
 */
import { GameCore } from '#core/GameCore'
import { label, layout, sprite, Toggle, toggleGroup } from '#engine'
import { comboBox } from '#ui/look/controls'
import { gridTypes } from './DeckEditor'

/**
 * In the order of gridTypes, as typeTab picks the name by index.
 */
const typeNames = ['全部', '武器', '防具', '宝物', '技能']
const size = { w: 91, h: 52 }

function typeTab(type: number, i: number, hasSign: boolean) {
  // Larger letters leave it less room.
  const w = GameCore.isNative ? 24 : 28
  const icon = hasSign && type > 0 && sprite('icon', { picture: `tips/cardtips/cardtype_${type}`, w, h: w })
  const words = label('text', { text: typeNames[i]!, size: 20, bold: true, outline: 2 })
  const mark = sprite('on', { picture: 'kit/tab_selected', ...size }).node
  // The third tab sits in the middle: index 0 lies at -198, 2 at 0 and 4 at 198.
  const look = { picture: 'kit/tab_off', ...size, x: (i - 2) * 99 }
  const tab = sprite(`type${type}`, look, mark, layout('content', { gapX: 3 }, icon, words))
  tab.node.add(Toggle, { mark, checked: i === 0 })
  return tab
}

/** What the grid of cards is limited by. It lies in the bar, where other windows count money. */
export function cardFilters({ signs: hasSigns }: { signs: boolean }) {
  // Five tabs reach 4 * 99 + 91 = 487 across.
  const toggles = toggleGroup('types', { w: 487, h: 52 }, ...gridTypes.map((type, i) => typeTab(type, i, hasSigns)))
  const w = GameCore.isNative ? 172 : 156
  const tagBox = comboBox('tagBox', { w })
  const qualityBox = comboBox('qualityBox', { w })
  return { row: layout('filters', { gapX: 8, anchorX: 1 }, toggles, tagBox, qualityBox), toggles, tagBox, qualityBox }
}
