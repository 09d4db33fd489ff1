/*
 * Builds the column of one level: the advanced reward above, the common one below, the level's
 * number between them. Both rewards come from one builder, which returns its root for the tree and
 * its parts by name, so that BattlepassLevelItem gets each part under its own field. A click on
 * the column goes to that component's `onClick`.
 */
import { Button, label, node, sprite } from '#engine'
import { doubleTapSeconds } from '#ui/controls/buttons/doubleTap'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { BattlepassLevelItem } from './BattlepassLevelItem'

/**
 * The track sizes its list by these numbers too: a step from one column to the next is 122 + 6 =
 * 128.
 */
export const column = { w: 122, h: 364, gap: 6 }
/**
 * Two cells of 150, centred at 98 and -98, leave 46 between them for the mark of 40, and reach 173
 * of the 182 that half the column has.
 */
const cell = { w: column.w, h: 150 }
/** The level's number lies between them. */
const rows = { advanced: 98, common: -98 }

/** One of the two rewards of a level. */
function reward(name: string, y: number) {
  const ground = sprite('ground', cell)
  const mask = sprite('mask', { picture: 'pass/taken', ...cell }).node
  const tile = Object.assign(item(), { scale: 0.86 })
  const ready = sprite('ready', { picture: 'pass/ready', w: cell.w + 28, h: cell.h + 28 }).node
  const dot = sprite('dot', { picture: 'kit/dot', x: 54, y: 68 }).node
  const root = node(name, { y }, ground, mask, ready, tile, dot)
  return { root, ground, mask, ready, dot, tile: tile.need(ItemComp) }
}

export default () => {
  const common = reward('common', rows.common)
  const advanced = reward('advanced', rows.advanced)
  const great = sprite('great', { picture: 'pass/great', w: 134, h: 162, y: rows.advanced }).node
  const advanceLockNode = sprite('lock', { picture: 'pass/lock', x: 42, y: rows.advanced + 54 }).node
  // Centred on the gap to the column on the left: -(122 + 6) / 2 = -64, halfway between the two
  // centres.
  const way = sprite('way', { picture: 'kit/bar_gold', w: 56, h: 10, x: -(column.w + column.gap) / 2 }).node
  const tabBg = sprite('mark', { w: 84, h: 40 })
  const levelLabel = label('level', { size: 22, bold: true, outline: 2, y: 1 })
  const root = node(
    'levelCell',
    { w: column.w, h: column.h },
    advanced.root,
    great,
    common.root,
    advanceLockNode,
    way,
    tabBg,
    levelLabel,
  )
  root.add(Button, { zoom: 0.98, pause: doubleTapSeconds })
  const made = root.add(BattlepassLevelItem, {
    baseBg: common.ground,
    baseItem: common.tile,
    getBaseNode: common.ready,
    warningBaseNode: common.dot,
    baseMask: common.mask,
    advanceBg: advanced.ground,
    advancedItem: advanced.tile,
    getAdvanceNode: advanced.ready,
    warningAdvancedNode: advanced.dot,
    advanceMask: advanced.mask,
    great,
    advanceLockNode,
    way,
    tabBg,
    levelLabel,
  })
  root.on('click', made.onClick, made)
  return root
}
