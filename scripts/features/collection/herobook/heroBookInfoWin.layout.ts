/*
 * Lays the window out with the figure, the ring and the chests to the left, and name, numbers,
 * skills and crafting view to the right. Small helpers build the parts, the frame takes those that
 * belong to a side of the screen, and the large pictures are slipped in beneath them. At the end
 * the parts go to HeroBookInfoWin under the names of its fields, so a renamed field has to change
 * here too.
 */
import { Align, label, type Node, node, type Sprite, sprite } from '#engine'
import { collectionChests } from '#features/collection/chests.pieces'
import { composeView } from '#features/collection/composeView.pieces'
import { framed, fullHeight, fullScreen, grounded, hang, hold, listView, reachDown, section } from '#ui/look/frames'
import { color, digits, signs, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { spellSign } from '#ui/tiles/cards/spellBlock'
import { HeroBookInfoWin } from './HeroBookInfoWin'
import { HeroSlideComp } from './HeroSlideComp'

/**
 * Shared by the figure and the ring, so that the selected head, which lies at 0 within the ring,
 * stands in line with the god.
 */
const godX = -330
/** The left edge of the texts. */
const x = 220

/**
 * The place counts from the left. Chips are 98 wide and 108 apart, which leaves gaps of 10; place
 * 1 lies at 220 + 50 + 108 = 378.
 */
function attribute(name: string, place: number) {
  const icon = sprite('icon', { w: 32, h: 32, x: -20 })
  const number = digits('digits', 22, -3, { x: 18 })
  const root = sprite(name, { picture: 'kit/chip', w: 98, h: 46, x: x + 50 + place * 108, y: 232 }, icon, number).node
  return { icon, number, root }
}

/** It reaches from the left edge to the night, which keeps to the right one. */
function heroLand(): Sprite {
  // The neutral land is a first picture, which the window replaces by that of the god's force.
  const land = sprite('land', { picture: 'deck/land_neutral', w: 1425, h: 1125 })
  land.node.add(Cover, { w: 1620, h: 1125 })
  return land
}

function figure(): Node {
  const art = sprite('god', { w: 615, h: 820, x: godX }).node
  art.add(Cover, { w: Number.POSITIVE_INFINITY })
  art.add(Align, grounded)
  return art
}

/** His attributes, and beside them life and attack. */
function numbers() {
  const [strength, intellect, speed] = [attribute('strength', 0), attribute('intellect', 1), attribute('speed', 2)]
  // The last chip ends at 220 + 50 + 216 + 49 = 535; the signs stand at 566 and these texts begin
  // at 586.
  const values = { size: 20, bold: true, color: color.ice, anchorX: 0, x: x + 366 } as const
  const hpLabel = label('hp', { ...values, y: 246 })
  const atkLabel = label('attack', { ...values, y: 218 })
  const sign = (picture: string, y: number) => sprite('sign', { picture, w: 26, h: 26, x: x + 346, y }).node
  const attributes = [strength, intellect, speed].map(({ root }) => root)
  return {
    kids: [...attributes, sign(signs.life, 246), sign(signs.attack, 218), hpLabel.node, atkLabel.node],
    parts: {
      strengthSp: strength.icon,
      speedSp: speed.icon,
      intellectSp: intellect.icon,
      strengthLabel: strength.number,
      speedLabel: speed.number,
      intellectLabel: intellect.number,
      atkLabel,
      hpLabel,
    },
  }
}

export default () => {
  const land = heroLand()
  const art = figure()
  // Shares the place of the force icon and stays empty until a super rare god is shown.
  const rareNode = node('rare', { x: x + 26, y: 306, scale: 0.3 })
  const forceIcon = sprite('force', { w: 48, h: 48, x: x + 26, y: 306 })
  const heroName = tileName('name', { w: 320, size: 38, align: 'left', anchorX: 0, x: x + 60, y: 306 })
  const values = numbers()
  const heading = section('title', '技能', { w: 720, x, y: 168 })
  const skills = { w: 520, h: 430, x: x + 266, y: -80 }
  const spellContainer = listView('skills', skills, { spacingx: spellSign, spacingy: 12 })
  // Starts inactive; the window switches it on for a god who is missing.
  const composeComp = composeView({ scale: 0.78, active: false })
  const heroSlider = node('heads', { x: godX }).add(HeroSlideComp, { spacingx: 4 })
  heroSlider.node.add(Align, { bottom: 76 })
  const questRewards = collectionChests(-636, 270)
  // The title of the frame serves as bookName, into which the window writes the name of the
  // collection.
  const frame = fullScreen(
    'heroBookInfoWin',
    '',
    hold('left', questRewards),
    heroSlider,
    ...[rareNode, forceIcon, heroName, ...values.kids, heading].map(part => hold('right', part)),
    hold('right', reachDown(spellContainer)),
    hold('right', node('craft', { x: x + 264, y: -378 }, composeComp)),
  )
  // Each of these three goes in at index 0 and pushes the earlier ones up, so they are added from
  // top to bottom: the land ends up lowest, then the god, then the night, and the rest of the
  // frame lies above.
  frame.root.addChild(hold('right', sprite('night', { picture: 'deck/vault', anchorX: 0, x: 180 }), fullHeight).node, 0)
  frame.root.addChild(art, 0)
  frame.root.addChild(node('lands', { x: -300, y: -44 }, land), 0)
  return framed(hang(frame), HeroBookInfoWin, {
    land,
    heroImg: art.add(RuntimeImg),
    rareNode,
    forceIcon,
    heroName,
    ...values.parts,
    spellContainer,
    bookName: frame.title,
    composeComp,
    heroSlider,
    questRewards,
  })
}
