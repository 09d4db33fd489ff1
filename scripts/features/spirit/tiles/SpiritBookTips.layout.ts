import { richText, sprite } from '#engine'
import { color, tileName } from '#ui/look/look'
import { enlarge, tip } from '#ui/look/tip'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { SpiritBookTips } from './SpiritBookTips'

const texts = 282

export default () => {
  const picture = sprite('picture', { w: 240, h: 320, x: 136, y: -176 }).node
  const spiritNameLabel = tileName('name', { w: 430, size: 30, anchorX: 0, x: texts, y: -44, align: 'left' })
  const spellDesc = richText('skills', {
    size: 17,
    lineHeight: 26,
    maxWidth: 452,
    color: color.text,
    anchorX: 0,
    anchorY: 1,
    x: texts,
    y: -80,
  })
  enlarge(spellDesc)
  const root = tip('SpiritBookTips', { w: 756, h: 352 }, picture, spiritNameLabel, spellDesc)
  root.add(SpiritBookTips, { spiritImg: picture.add(RuntimeImg), spiritNameLabel, spellDesc })
  return root
}
