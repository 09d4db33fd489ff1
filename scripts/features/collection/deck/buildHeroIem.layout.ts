/*
 * Puts together the tile of one god and hands its pieces to BuildHeroComp, added to the root as
 * their owner. Nothing here knows which god is shown: portrait, rarity, force and status are made
 * without a picture, and marks that apply only at times start inactive. What is seen hangs under
 * `face`, while the root carries the button and the component.
 */
import { GameCore } from '#core/GameCore'
import { Button, label, layout, type NodeProps, node, sprite } from '#engine'
import { chosenGlow, color, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuildHeroComp } from './BuildHeroComp'

/**
 * Shared by ground, portrait, frame, glow and root, so that they cover each other exactly.
 */
const size = { w: 191, h: 266 }
/**
 * `active: false` comes before the spread, so a caller could still pass `active: true`.
 */
const mark = (name: string, props: NodeProps & { picture?: string }) => sprite(name, { active: false, ...props })

/** A god as large as the list has room for, with his decks at his feet. */
export default () => {
  const bgSp = sprite('ground', { picture: 'popup/ladder/herohead_bgnormal', ...size })
  const everyone = mark('everyone', { picture: 'popup/buildwin/common_hero', w: 140, h: 140, y: 32 }).node
  const picture = sprite('picture', size).node
  const shade = sprite('shade', { picture: 'deck/sink', w: 178, h: 130, y: -62 })
  const frame = sprite('frame', { picture: 'kit/hero_1', ...size })
  const selectedNode = chosenGlow('selected', size)
  const rareSp = sprite('rarity', { w: 46, h: 46, x: -68, y: 105 })
  const forceSp = sprite('force', { w: 36, h: 36, x: -68, y: 105 })
  const deckCountLabel = label('count', { size: 24, bold: true, color: color.gold })
  const deckCountNode = sprite('decks', { picture: 'kit/chip', w: 40, h: 38, x: 68, y: 106 }, deckCountLabel).node
  const heroNameLabel = tileName('name', { size: 27, w: 170, fit: 'shrink', y: -104 })
  // One pile for each deck a god can have, made once; those without a deck have to be switched off
  // later.
  const piles = Array.from({ length: GameCore.globalData.MaxDeckCountPerHero }, () => sprite('pile', { w: 30, h: 39 }))
  const zslNode = mark('token', { picture: 'base/baseui/bg_mf', y: -22 }).node
  const freeNode = mark('free', { picture: 'base/baseui/bg_mf', y: -22 }).node
  const statuSp = mark('status', { w: 138, h: 59 })
  const row = layout('piles', { gapX: 4, y: -64 }, ...piles)
  const kids = [bgSp, everyone, picture, shade, frame, selectedNode, rareSp, forceSp, deckCountNode, heroNameLabel, row]
  const face = node('face', {}, ...kids, freeNode, zslNode, node('badge', { y: -58 }, statuSp))
  const root = node('buildHeroIem', size, face)
  root.add(Button, { zoom: 0.97 })
  // The portrait sprite gets no picture of its own; RuntimeImg on the same node is what the
  // component receives.
  const heroImg = picture.add(RuntimeImg)
  const parts = { bgSp, selectedNode, forceSp, rareSp, heroImg, freeNode, statuSp, heroNameLabel }
  root.add(BuildHeroComp, { ...parts, deckCountLabel, deckCountNode, face, frame, everyone, piles, zslNode })
  return root
}
