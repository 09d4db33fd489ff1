import { label, node, richText, Skeleton } from '#engine'
import { framed, tabStrip, titledDialog } from '#ui/look/frames'
import { color } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { HeroAnimateWin } from './HeroAnimateWin'
import { SpellDesc } from './SpellDesc'

export default () => {
  const tabGroup = tabStrip('tabs', { w: 160, h: 52, x: -470, y: 230 })
  const stage = node('stage', { x: 90 })
  stage.add(Skeleton)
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
  const spellDesc = name.node.add(SpellDesc, { desc })
  const frame = titledDialog('heroAnimateWin', { w: 1000, h: 620 }, tabGroup, stage, spellDesc)
  const parts = { titleLabel: frame.title, tabGroup, spineComp: stage.add(RuntimeSpine), spellDesc }
  return framed(frame, HeroAnimateWin, parts)
}
