import { Button, label, type Node, node, type Sprite, sprite } from '#engine'
import { borderedHero, look, ringedHead, spoken } from '#features/profile/cosmetics/look.pieces'
import { rewardTiles } from '#features/quest/pieces/questRow.pieces'
import { doubleTapSeconds } from '#ui/controls/buttons/doubleTap'
import { listView } from '#ui/look/frames'
import { gilded } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { BattlepassLevelItem } from './BattlepassLevelItem'
import { BattlepassRewardView } from './BattlepassRewardView'
import { FeaturedLevel } from './FeaturedLevel'

const cell = { w: 122, h: 150 }
const gap = 6
const track = { y: -172, h: 364 }
/** The list ends here; what is further on slides under the edge. */
const ends = { left: -628, right: 524 }
/** Heights of the two rows in a column of the track; the level's number lies between them. */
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

function column(): BattlepassLevelItem {
  const common = reward('common', rows.common)
  const advanced = reward('advanced', rows.advanced)
  const great = sprite('great', { picture: 'pass/great', w: 134, h: 162, y: rows.advanced }).node
  const advanceLockNode = sprite('lock', { picture: 'pass/lock', x: 42, y: rows.advanced + 54 }).node
  const way = sprite('way', { picture: 'kit/bar_gold', w: 56, h: 10, x: -(cell.w + gap) / 2 }).node
  const tabBg = sprite('mark', { w: 84, h: 40 })
  const levelLabel = label('level', { size: 22, bold: true, outline: 2, y: 1 })
  const root = node(
    'levelCell',
    { w: cell.w, h: track.h },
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
  return made
}

function rowHead(name: string, sign: Sprite, y: number, tint: number): Node {
  sign.node.y = 20
  return node(
    name,
    { x: -712, y },
    sign,
    label('text', { text: name, font: 'serif', size: 27, bold: true, outline: 2.5, color: tint, y: -34 }),
  )
}

function featured(): FeaturedLevel {
  const levelLabel = label('level', { size: 26, bold: true, outline: 2, y: 181 })
  const itemName = label('name', { ...gilded, size: 24, outline: 3, w: 200, fit: 'shrink', align: 'center', y: -42 })
  const advancedItem = rewardTiles('advanced', { size: 1.4, y: 66 })
  const { head, ring } = ringedHead(100)
  const { hero, border } = borderedHero(94, 131)
  const bubble = spoken(130, 56, '诸神')
  const portrait = node('portrait', { y: 66, active: false }, head, ring, hero, border, bubble)
  const baseItem = rewardTiles('common', { size: 0.74, y: -116 })
  const mark = sprite('mark', { picture: 'popup/battlepass/bg_qh_a', w: 130, h: 48, y: 180 })
  return sprite(
    'featured',
    { picture: 'pass/featured', x: 654, y: track.y },
    advancedItem,
    portrait,
    mark,
    levelLabel,
    itemName,
    baseItem,
  ).node.add(FeaturedLevel, {
    levelLabel,
    itemName,
    advancedItem,
    baseItem,
    portrait: look(portrait, { head, ring, hero, border, bubble }),
  })
}

const edge = (x: number, side: 1 | -1) =>
  sprite('edge', { picture: 'pass/edge', anchorX: 0, x, y: track.y, scaleX: side })

export function levelTrack(): BattlepassRewardView {
  const listCtrl = listView('levels', { w: 1152, h: track.h, x: -52, y: track.y }, { raw: 1 })
  listCtrl.initListCtrl(cell.w, track.h, gap, 0)
  const specifyRewardItem = featured()
  const lock = sprite('lock', { picture: 'pass/lock', x: 26, y: -20 })
  const advanceNode = sprite('sign', { picture: 'kit/glyph_ticket', w: 62, h: 62 }, lock)
  const medal = sprite('sign', { picture: 'kit/glyph_medal', w: 62, h: 62 })
  const view = node(
    'rewards',
    { active: false },
    sprite('groove', { picture: 'kit/bar', w: 1180, h: 14, x: -50, y: track.y }),
    listCtrl,
    edge(ends.left, 1),
    edge(ends.right, -1),
    rowHead('进阶', advanceNode, -74, 0xffd88c),
    rowHead('普通', medal, -270, 0xbfd0ff),
    specifyRewardItem,
  ).add(BattlepassRewardView, { listCtrl, specifyRewardItem, advanceNode })
  view.makeItem = column
  return view
}
