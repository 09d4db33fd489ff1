/*
 * Builds the dialog in which a skin's animation plays beside the text of a skill. Tabs stand on
 * the left, and the seat holds picture, border and stage on top of each other. The finished parts
 * go to HeroAnimateWin, which drives them.
 */
import { label, node, richText, Skeleton, sprite } from '#engine'
import { framed, tabStrip, titledDialog } from '#ui/look/frames'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { HeroAnimateWin } from './HeroAnimateWin'
import { SpellDesc } from './SpellDesc'

export default () => {
  const tabGroup = tabStrip('tabs', { w: 160, h: 52, x: -470, y: 230 })
  const god = sprite('god', { w: 191, h: 266 }).node
  const border = sprite('border', { picture: 'kit/skin_4', w: 191, h: 266 })
  const stage = node('stage')
  // The Skeleton is on the stage before RuntimeSpine joins it further down.
  stage.add(Skeleton)
  // As at the table: what he does plays over his picture.
  const seat = node('seat', { x: 90, y: 26, scale: 1.3 }, god, border, stage)
  const desc = richText('text', {
    size: 20,
    lineHeight: 30,
    maxWidth: 620,
    color: color.text,
    anchorX: 0,
    anchorY: 1,
    y: -18,
  })
  const name = label('skill', { size: 22, bold: true, color: color.gold, anchorX: 0, x: -220 })
  name.node.addChild(desc.node)
  // SpellDesc has to sit on the name's own node, because its spell setter looks for the Label
  // there. The description hangs below as a child and moves with the name.
  const spellDesc = name.node.add(SpellDesc, { desc })
  const frame = titledDialog('heroAnimateWin', { w: 1000, h: 620 }, tabGroup, seat, spellDesc)
  const parts = {
    titleLabel: frame.title,
    tabGroup,
    skinImg: god.add(RuntimeImg),
    spineComp: stage.add(RuntimeSpine),
    spellDesc,
  }
  return framed(frame, HeroAnimateWin, parts)
}
