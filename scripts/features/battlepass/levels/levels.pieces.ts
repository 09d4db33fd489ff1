/*
 * Builds the page of the reward track: level columns that scroll between two edges, heads for the
 * advanced and the common row at the left, and the panel of the featured level at the right.
 * `levelTrack` puts them together and gives BattlepassRewardView the list, the panel and the
 * advanced sign, which it fills and changes later. The page starts inactive.
 */
import { label, type Node, node, type Sprite, sprite } from '#engine'
import { borderedHero, look, ringedHead, spoken } from '#features/profile/cosmetics/look.pieces'
import { rewardTiles } from '#features/quest/pieces/questRow.pieces'
import { listView } from '#ui/look/frames'
import { gilded } from '#ui/look/look'
import { BattlepassRewardView } from './BattlepassRewardView'
import { column } from './bpLevelItem.layout'
import { FeaturedLevel } from './FeaturedLevel'

/**
 * The middle of the track, for list, groove, edges and panel. The row heads follow it by hand:
 * -172 + 98 = -74 and -172 - 98 = -270, where 98 is the offset of the rewards in a column.
 */
const trackY = -172
/** The list ends here; what is further on slides under the edge. */
const ends = { left: -628, right: 524 }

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
  // Stands at the same height as the advanced tile, and stays hidden until `show` meets a prize
  // that can be worn.
  const portrait = node('portrait', { y: 66, active: false }, head, ring, hero, border, bubble)
  const baseItem = rewardTiles('common', { size: 0.74, y: -116 })
  const mark = sprite('mark', { picture: 'popup/battlepass/bg_qh_a', w: 130, h: 48, y: 180 })
  return sprite(
    'featured',
    { picture: 'pass/featured', x: 654, y: trackY },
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

/**
 * Anchored at its left side, so that a scaleX of -1 turns it over to the other side of x: both
 * edges reach inwards over the list.
 */
const edge = (x: number, side: 1 | -1) =>
  sprite('edge', { picture: 'pass/edge', anchorX: 0, x, y: trackY, scaleX: side })

export function levelTrack(): BattlepassRewardView {
  // Centred at -52 and 1152 wide, the list runs from -628 to 524, the two values of `ends`. Change
  // them together.
  const listCtrl = listView('levels', { w: 1152, h: column.h, x: -52, y: trackY }, { raw: 1 })
  listCtrl.initListCtrl(column.w, column.h, column.gap, 0)
  const specifyRewardItem = featured()
  // BattlepassRewardView finds this node as the sign's child by the name 'lock', so the name and
  // the parent have to stay.
  const lock = sprite('lock', { picture: 'pass/lock', x: 26, y: -20 })
  const advanceNode = sprite('sign', { picture: 'kit/glyph_ticket', w: 62, h: 62 }, lock)
  const medal = sprite('sign', { picture: 'kit/glyph_medal', w: 62, h: 62 })
  return node(
    'rewards',
    { active: false },
    sprite('groove', { picture: 'kit/bar', w: 1180, h: 14, x: -50, y: trackY }),
    listCtrl,
    edge(ends.left, 1),
    edge(ends.right, -1),
    rowHead('进阶', advanceNode, -74, 0xffd88c),
    rowHead('普通', medal, -270, 0xbfd0ff),
    specifyRewardItem,
  ).add(BattlepassRewardView, { listCtrl, specifyRewardItem, advanceNode })
}
