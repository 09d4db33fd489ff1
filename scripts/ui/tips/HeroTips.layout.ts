/*
 * Builds the prefab that HeroTips fills, with a portrait on the left and the name, attributes and
 * skill text in a column on the right. Offsets count from the tip's top left corner, so y runs
 * into the negative. The parts are gathered under one root, and root.add hands HeroTips those it
 * writes to on every show.
 */
import { node, richText, Sprite, sprite } from '#engine'
import { color, digits, tileName } from '#ui/look/look'
import { enlarge } from '#ui/look/phones'
import { tip } from '#ui/look/tip'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroTips } from './HeroTips'

/**
 * Left edge of the text column. The portrait ends at 136 + 240 / 2 = 256, which leaves 26 between
 * them.
 */
const texts = 282

function attribute(name: string, x: number) {
  const icon = sprite('icon', { w: 30, h: 30, x: -14 })
  const number = digits('digits', 20, -2, { x: 16 })
  return { icon, number, root: node(name, { x, y: -92 }, icon, number) }
}

export default () => {
  const picture = sprite('picture', { w: 240, h: 320, x: 136, y: -176 }).node
  const frame = sprite('frame', { w: 240, h: 320, x: 136, y: -176 })
  const quilty = node('rare', { x: 136, y: -176 })
  const force = sprite('force', { w: 40, h: 40, x: texts + 20, y: -44 })
  const heroName = tileName('name', { w: 380, size: 30, anchorX: 0, x: texts + 50, y: -44, align: 'left' })
  const strength = attribute('strength', texts + 30)
  const intellect = attribute('intellect', texts + 120)
  const speed = attribute('speed', texts + 210)
  // anchorY 1 pins the top of the text at -122, so more skills make it grow downwards;
  // HeroTips.show works out the tip's height from this y.
  const spellDesc = richText('skills', {
    size: 17,
    lineHeight: 26,
    maxWidth: 452,
    color: color.text,
    anchorX: 0,
    anchorY: 1,
    x: texts,
    y: -122,
  })
  enlarge(spellDesc)
  const root = tip(
    'HeroTips',
    { w: 756, h: 352 },
    picture,
    quilty,
    frame,
    force,
    heroName,
    strength.root,
    intellect.root,
    speed.root,
    spellDesc,
  )
  // bg is the root's own sprite, because show swaps the whole background with the hero's force.
  root.add(HeroTips, {
    heroImg: picture.add(RuntimeImg),
    frame,
    force,
    bg: root.need(Sprite),
    stengthBg: strength.icon,
    speedBg: speed.icon,
    intellectBg: intellect.icon,
    stengthLabel: strength.number,
    speedLabel: speed.number,
    intellectLabel: intellect.number,
    spellDesc,
    heroName,
    quilty,
  })
  return root
}
